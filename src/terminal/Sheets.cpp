#include "terminal/Sheets.h"

#include <string>
#include <utility>

#include "libs/Text.h"
#include "terminal/Sections.h"
#include "terminal/Styles.h"

namespace club::terminal {
namespace {

bool containsNextStep(const Section& section) {
  return std::ranges::any_of(section.looseEntries, [](const Entry& entry) {
    return std::ranges::any_of(entry.choices, &Choice::isNextStep);
  });
}

struct Block {
  std::string heading;
  std::vector<Lines> lines;
  size_t size = 0, depth = 0;
};

std::vector<Block> blocksOf(const std::vector<Section>& sections, size_t width) {
  std::vector<Block> blocks;
  for (const Section& section : sections) {
    Block block{section.heading, linesOf(section, width), 0, section.depth};
    for (const Lines& lines : block.lines) block.size += lines.size();
    if (block.size > 0) blocks.push_back(std::move(block));
  }
  return blocks;
}

bool moveFittingToFront(std::vector<Block>& blocks, size_t room) {
  for (auto first = blocks.begin(), end = first; first != blocks.end(); first = end) {
    end = endOfGroup(first, blocks.end());
    size_t lineCount = 0;
    for (auto block = first; block != end; ++block) lineCount += block->size;
    if (lineCount > room) continue;
    std::rotate(blocks.begin(), first, end);
    return true;
  }
  return false;
}

}  // namespace

// If the next section doesn't fit on the sheet, a shorter one may fill the gap.
std::vector<Lines> sheetsOf(std::vector<Section> sections, size_t room, size_t width) {
  const size_t minFreeRows = room / 4;
  moveToFront(sections, containsNextStep);
  std::ranges::stable_partition(sections, [](const Section& section) { return !section.isLongList; });
  std::vector<Lines> sheets(1);
  const auto freeRows = [&] { return room - sheets.back().size(); };
  const auto canStartHere = [&](const Block& block) {
    return block.size <= freeRows() ||
           (block.lines.front().size() <= freeRows() && (block.size > room || freeRows() > minFreeRows));
  };
  for (std::vector<Block> blocks = blocksOf(sections, width); !blocks.empty();) {
    if (!sheets.back().empty() && !canStartHere(blocks.front()) && !moveFittingToFront(blocks, freeRows())) {
      sheets.emplace_back();
      continue;
    }
    const Block next = std::move(blocks.front());
    blocks.erase(blocks.begin());
    for (const Lines& lines : next.lines) {
      if (lines.size() > freeRows() && !sheets.back().empty()) {
        sheets.emplace_back();
        const Lines heading = wrapped(styled(Style::Heading, ucfirst(next.heading) + " (more)"), width);
        if (&lines != &next.lines.front() && !next.heading.empty() && heading.size() < room)
          sheets.back() = heading;
      }
      for (const std::string& line : lines) {
        if (freeRows() == 0) sheets.emplace_back();
        sheets.back().push_back(line);
      }
    }
  }
  return sheets;
}

}  // namespace club::terminal
