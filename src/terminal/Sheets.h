// Splits a long page into sheets. Sections stay together if possible.
#pragma once

#include <algorithm>
#include <iterator>
#include <vector>

#include "terminal/Lines.h"
#include "terminal/Page.h"

namespace club::terminal {

std::vector<Lines> sheetsOf(std::vector<Section> sections, size_t room, size_t width);

// A section and the deeper sections after it form a group.
auto endOfGroup(auto first, auto last) {
  return std::find_if(std::next(first), last, [&](const auto& next) { return next.depth <= first->depth; });
}

void moveToFront(std::vector<Section>& sections, const auto& isWanted) {
  const auto section = std::ranges::find_if(sections, isWanted);
  if (section != sections.end()) std::rotate(sections.begin(), section, endOfGroup(section, sections.end()));
}

// Removes entries from their sections, and returns them as a section of their own.
Section takeEntries(std::vector<Section>& sections, const auto& isWanted) {
  Section taken;
  for (Section& section : sections)
    std::erase_if(section.looseEntries, [&](const Entry& entry) {
      if (isWanted(entry)) taken.looseEntries.push_back(entry);
      return isWanted(entry);
    });
  return taken;
}

}  // namespace club::terminal
