#include "terminal/Lines.h"

#include <locale.h>
#include <wchar.h>

#include <algorithm>
#include <cstdint>
#include <utility>

#include "libs/Text.h"

namespace club::terminal {
namespace {

constexpr uint32_t emojiSelector = 0xFE0F;  // makes the previous character a wide emoji

// `wcwidth` needs a Unicode locale, which is set only during this call.
size_t widthOf(uint32_t character) {
  constexpr uint32_t maxCodePoint = 0x10FFFF;
  if (character > maxCodePoint) return 0;  // a mark, see `Styles.cpp`
  static const locale_t unicodeLocale = ::newlocale(LC_CTYPE_MASK, "C.UTF-8", nullptr);
  const locale_t previousLocale = ::uselocale(unicodeLocale);
  const int width = ::wcwidth(static_cast<wchar_t>(character));
  ::uselocale(previousLocale);
  // Terminals show a placeholder, one column wide, for an unknown character
  return width < 0 ? 1 : static_cast<size_t>(width);
}

struct CharacterSize {
  size_t byteCount = 0, columnCount = 0;
};

bool isAscii(std::string_view text, size_t index) {
  return index >= text.size() || (text[index] & 0x80) == 0;
}

CharacterSize characterSizeAt(std::string_view text, size_t index) {
  if (isAscii(text, index) && isAscii(text, index + 1)) return {1, 1};
  const std::string_view character = characterAt(text, index);
  CharacterSize size{character.size(), widthOf(codePointOf(character))};
  while (index + size.byteCount < text.size()) {
    const std::string_view mark = characterAt(text, index + size.byteCount);
    if (mark.size() == 1 || widthOf(codePointOf(mark)) > 0) break;
    if (codePointOf(mark) == emojiSelector) size.columnCount = 2;
    size.byteCount += mark.size();
  }
  return size;
}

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

size_t displayWidth(std::string_view text) {
  size_t columns = 0;
  for (size_t index = 0; index < text.size();) {
    const CharacterSize character = characterSizeAt(text, index);
    columns += character.columnCount;
    index += character.byteCount;
  }
  return columns;
}

std::string_view truncateToWidth(std::string_view text, size_t columns) {
  size_t end = 0;
  while (end < text.size()) {
    const CharacterSize character = characterSizeAt(text, end);
    if (character.columnCount > columns) break;
    columns -= character.columnCount;
    end += character.byteCount;
  }
  return text.substr(0, end);
}

std::string padded(const std::string& text, size_t width) {
  return text + std::string(width - std::min(width, displayWidth(text)), ' ');
}

void append(Lines& lines, Lines more) { std::ranges::move(more, std::back_inserter(lines)); }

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
