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

struct SheetWriter {
  size_t room, width;
  std::vector<Lines> sheets{Lines()};

  size_t freeRows() const { return room - sheets.back().size(); }

  // A section that doesn't fit begins on a new sheet, unless much of this one would stay empty.
  void add(const std::string& heading, const std::vector<Lines>& blocks) {
    const size_t minFreeRows = room / 4;
    size_t rowCount = 0;
    for (const Lines& block : blocks) rowCount += block.size();
    if (rowCount > freeRows() && freeRows() <= minFreeRows) sheets.emplace_back();
    for (const Lines& block : blocks) {
      if (block.size() > freeRows() && !sheets.back().empty()) {
        sheets.emplace_back();
        if (&block != &blocks.front()) repeatHeading(heading);
      }
      for (const std::string& line : block) {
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
  for (const Section& section : sections) writer.add(section.heading, linesOf(section, width));
  return std::move(writer.sheets);
}

}  // namespace club::terminal
