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

struct SheetWriter {
  size_t room, width;
  std::vector<Lines> sheets{Lines()};

  size_t freeRows() const { return room - sheets.back().size(); }

  bool canStart(const Block& block) const {
    const size_t minFreeRows = room / 4;
    return block.size <= freeRows() ||
           (block.lines.front().size() <= freeRows() && (block.size > room || freeRows() > minFreeRows));
  }

  void add(const Block& block) {
    for (const Lines& lines : block.lines) {
      if (lines.size() > freeRows() && !sheets.back().empty()) {
        sheets.emplace_back();
        if (&lines != &block.lines.front()) repeatHeading(block.heading);
      }
      for (const std::string& line : lines) {
        if (freeRows() == 0) sheets.emplace_back();
        sheets.back().push_back(line);
      }
    }
  }

  void repeatHeading(const std::string& heading) {
    const Lines lines = wrapped(styled(Style::Heading, ucfirst(heading) + " (more)"), width);
    if (!heading.empty() && lines.size() < room) sheets.back() = lines;
  }
};

}  // namespace

std::vector<Lines> sheetsOf(std::vector<Section> sections, size_t room, size_t width) {
  moveToFront(sections, containsNextStep);
  std::ranges::stable_partition(sections, [](const Section& section) { return !section.isLongList; });
  SheetWriter writer{room, width};
  for (std::vector<Block> blocks = blocksOf(sections, width); !blocks.empty();) {
    // If the next section doesn't fit on the sheet, a shorter one may fill the gap.
    const bool canAdd = writer.sheets.back().empty() || writer.canStart(blocks.front()) ||
                        moveFittingToFront(blocks, writer.freeRows());
    if (canAdd) {
      writer.add(blocks.front());
      blocks.erase(blocks.begin());
    } else {
      writer.sheets.emplace_back();
    }
  }
  return std::move(writer.sheets);
}

}  // namespace club::terminal
