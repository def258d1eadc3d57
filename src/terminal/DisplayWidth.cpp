#include "terminal/DisplayWidth.h"

#include <locale.h>
#include <wchar.h>

#include <cstdint>

#include "libs/Text.h"

namespace club::terminal {
namespace {

constexpr uint32_t asEmoji = 0xFE0F;  // makes the previous character a wide emoji

// `wcwidth` needs a Unicode locale, which is set only during this call.
size_t widthOf(uint32_t sign) {
  if (sign >= 0xE000 && sign < 0xF900) return 0;  // marks a style, see `Styles.h`
  static const locale_t withAllSigns = ::newlocale(LC_CTYPE_MASK, "C.UTF-8", nullptr);
  const locale_t before = ::uselocale(withAllSigns);
  const int width = ::wcwidth(static_cast<wchar_t>(sign));
  ::uselocale(before);
  // Terminals show a placeholder, one column wide, for an unknown character
  return width < 0 ? 1 : static_cast<size_t>(width);
}

struct Seen {
  size_t bytes = 0, columns = 0;
};

bool isPlain(std::string_view text, size_t at) { return at >= text.size() || (text[at] & 0x80) == 0; }

Seen signAt(std::string_view text, size_t at) {
  if (isPlain(text, at) && isPlain(text, at + 1)) return {1, 1};
  const std::string_view sign = characterAt(text, at);
  Seen seen{sign.size(), widthOf(codePoint(sign))};
  while (at + seen.bytes < text.size()) {
    const std::string_view mark = characterAt(text, at + seen.bytes);
    if (mark.size() == 1 || widthOf(codePoint(mark)) > 0) break;
    if (codePoint(mark) == asEmoji) seen.columns = 2;
    seen.bytes += mark.size();
  }
  return seen;
}

}  // namespace

size_t displayWidth(std::string_view text) {
  size_t columns = 0;
  for (size_t at = 0; at < text.size();) {
    const Seen sign = signAt(text, at);
    columns += sign.columns;
    at += sign.bytes;
  }
  return columns;
}

std::string_view truncateToWidth(std::string_view text, size_t columns) {
  size_t end = 0;
  while (end < text.size()) {
    const Seen sign = signAt(text, end);
    if (sign.columns > columns) break;
    columns -= sign.columns;
    end += sign.bytes;
  }
  return text.substr(0, end);
}

}  // namespace club::terminal
