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

constexpr size_t widest = 2;

bool fits(std::string_view text, size_t width) { return truncateToWidth(text, width).size() == text.size(); }

std::string_view takeLine(std::string_view& text, size_t width) {
  size_t end = truncateToWidth(text, width).size();
  if (end < text.size() && text[end] != ' ')
    if (const size_t blank = text.substr(0, end).rfind(' '); blank != text.npos && blank > 0) end = blank;
  const std::string_view line = text.substr(0, end);
  text.remove_prefix(std::min(text.find_first_not_of(" \t\n\r", end), text.size()));
  return line;
}

void add(Lines& lines, std::string_view thing, size_t width) {
  constexpr size_t between = std::string_view(gap).size();
  const size_t used = displayWidth(lines.back());
  if (used > 0 && used + between <= width && fits(thing, width - used - between))
    lines.back() += gap;
  else if (used > 0)
    lines.emplace_back();
  while (lines.back().empty() && !fits(thing, width)) {
    lines.back() += takeLine(thing, width);
    lines.emplace_back();
  }
  lines.back() += thing;
}

}  // namespace

Lines wrappedItems(const Lines& items, size_t width) {
  Lines lines;
  bool begins = true;
  for (const std::string& thing : items) {
    if (thing.find('\n') != thing.npos) {
      for (const std::string& line : split(thing, "\n")) append(lines, wrappedItems({line}, width));
      begins = true;
      continue;
    }
    if (std::exchange(begins, false)) lines.emplace_back();
    add(lines, thing, std::max(width, widest));
  }
  return lines;
}

Lines wrapped(const std::string& text, size_t width) { return wrappedItems({text}, width); }

bool fit(const Lines& lines, size_t width) {
  return std::ranges::all_of(lines, [&](const std::string& line) { return fits(line, width); });
}

}  // namespace club::terminal
