#include "terminal/DisplayWidth.h"

#include <locale.h>
#include <wchar.h>

#include <cstdint>

#include "libs/Text.h"

namespace club::terminal {
namespace {

constexpr uint32_t emojiSelector = 0xFE0F;  // makes the previous character a wide emoji

// `wcwidth` needs a Unicode locale, which is set only during this call.
size_t widthOf(uint32_t character) {
  if (character >= 0xE000 && character < 0xF900) return 0;  // an invisible mark, see `Styles.cpp`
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

}  // namespace club::terminal
