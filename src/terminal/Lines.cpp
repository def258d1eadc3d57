#include "terminal/Lines.h"

#include <algorithm>
#include <utility>

#include "libs/Text.h"
#include "terminal/DisplayWidth.h"

namespace club::terminal {

std::string padded(const std::string& text, size_t width) {
  return text + std::string(width - std::min(width, displayWidth(text)), ' ');
}

void append(Lines& lines, Lines more) { std::ranges::move(more, std::back_inserter(lines)); }

namespace {

constexpr size_t widestCharacter = 2;

bool fits(std::string_view text, size_t width) { return truncateToWidth(text, width).size() == text.size(); }

std::string_view takeLine(std::string_view& text, size_t width) {
  size_t end = truncateToWidth(text, width).size();
  if (end < text.size() && text[end] != ' ')
    if (const size_t blank = text.substr(0, end).rfind(' '); blank != text.npos && blank > 0) end = blank;
  const std::string_view line = text.substr(0, end);
  text.remove_prefix(std::min(text.find_first_not_of(" \t\n\r", end), text.size()));
  return line;
}

void add(Lines& lines, std::string_view item, size_t width) {
  constexpr size_t gapWidth = std::string_view(columnGap).size();
  const size_t usedWidth = displayWidth(lines.back());
  if (usedWidth > 0 && usedWidth + gapWidth <= width && fits(item, width - usedWidth - gapWidth))
    lines.back() += columnGap;
  else if (usedWidth > 0)
    lines.emplace_back();
  while (lines.back().empty() && !fits(item, width)) {
    lines.back() += takeLine(item, width);
    lines.emplace_back();
  }
  lines.back() += item;
}

}  // namespace

Lines wrappedItems(const Lines& items, size_t width) {
  Lines lines;
  bool needsNewLine = true;
  for (const std::string& item : items) {
    if (item.find('\n') != item.npos) {
      for (const std::string& line : split(item, "\n")) append(lines, wrappedItems({line}, width));
      needsNewLine = true;
      continue;
    }
    if (std::exchange(needsNewLine, false)) lines.emplace_back();
    add(lines, item, std::max(width, widestCharacter));
  }
  return lines;
}

Lines wrapped(const std::string& text, size_t width) { return wrappedItems({text}, width); }

bool canFit(const Lines& lines, size_t width) {
  return std::ranges::all_of(lines, [&](const std::string& line) { return fits(line, width); });
}

}  // namespace club::terminal
