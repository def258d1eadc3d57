#include "terminal/Lines.h"

#include <algorithm>
#include <utility>

#include "libs/Text.h"

namespace club::terminal {

std::string padded(const std::string& text, size_t width) {
  return text + std::string(width - std::min(width, utf8len(text)), ' ');
}

void append(Lines& lines, Lines more) { std::ranges::move(more, std::back_inserter(lines)); }

namespace {

// At a blank, unless there is none
std::string takeLine(std::string& text, size_t width) {
  const std::vector<std::string> characters = splitCharacter(text);
  size_t bytes = 0, end = 0;
  for (size_t i = 0; i < characters.size() && i <= width; ++i) {
    if (characters[i] == " ") end = bytes;
    bytes += characters[i].size();
    if (end == 0 && i + 1 == width) end = bytes;
  }
  std::string line = text.substr(0, end);
  text = ltrim(text.substr(end));
  return line;
}

}  // namespace

Lines flowing(const Lines& things, size_t width) {
  Lines lines;
  bool begins = true;  // a line of its own
  for (std::string thing : things) {
    if (thing.find('\n') != thing.npos) {  // a long text, which keeps its lines
      for (const std::string& line : split(thing, "\n")) append(lines, flowing({line}, width));
      begins = true;
      continue;
    }
    if (std::exchange(begins, false)) lines.emplace_back();
    std::string& last = lines.back();
    if (!last.empty() && utf8len(last) + std::string_view(gap).size() + utf8len(thing) > width)
      lines.emplace_back();
    else if (!last.empty())
      thing = gap + thing;
    while (utf8len(lines.back()) + utf8len(thing) > width) {
      lines.back() += takeLine(thing, width - utf8len(lines.back()));
      lines.emplace_back();
    }
    lines.back() += thing;
  }
  return lines;
}

Lines wrapped(const std::string& text, size_t width) { return flowing({text}, width); }

bool fit(const Lines& lines, size_t width) {
  return std::ranges::all_of(lines, [&](const std::string& line) { return utf8len(line) <= width; });
}

}  // namespace club::terminal
