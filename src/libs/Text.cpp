#include "libs/Text.h"

#include <algorithm>
#include <cstdarg>
#include <cstdio>

namespace club {
namespace {

constexpr std::string_view blanks = " \t\n\r";

template <class Change>
std::string mapLetters(std::string_view text, Change change) {
  std::string result(text);
  std::ranges::transform(result, result.begin(), change);
  return result;
}

// In ascending order. The last range lies beyond Unicode.
constexpr struct Range {
  uint32_t first, last;
} invisibleRanges[] = {{0x0, 0x9},       {0xB, 0x1F},      {0x7F, 0x9F},       {0xAD, 0xAD},
                       {0x61C, 0x61C},   {0x115F, 0x1160}, {0x180E, 0x180E},   {0x200B, 0x200F},
                       {0x2028, 0x202E}, {0x2060, 0x206F}, {0x2800, 0x2800},   {0x3164, 0x3164},
                       {0xFEFF, 0xFEFF}, {0xFFA0, 0xFFA0}, {0xE0000, 0xE007F}, {0x110000, 0xFFFFFFFF}};
// An invisible character that disables markup when it follows "<".
constexpr std::string_view markupBlocker = "\u2060";

char toLower(char c) { return c >= 'A' && c <= 'Z' ? static_cast<char>(c + 32) : c; }
char toUpper(char c) { return c >= 'a' && c <= 'z' ? static_cast<char>(c - 32) : c; }

}  // namespace

std::string format(const char* pattern, ...) {
  va_list values, copy;
  va_start(values, pattern);
  va_copy(copy, values);
  std::string text(static_cast<size_t>(std::max(0, std::vsnprintf(nullptr, 0, pattern, values))), '\0');
  std::vsnprintf(text.data(), text.size() + 1, pattern, copy);
  va_end(copy);
  va_end(values);
  return text;
}

std::vector<std::string> split(std::string_view text, std::string_view separator) {
  std::vector<std::string> pieces;
  if (separator.empty()) return pieces;
  size_t from = 0;
  for (size_t to; (to = text.find(separator, from)) != text.npos; from = to + separator.size())
    pieces.emplace_back(text.substr(from, to - from));
  pieces.emplace_back(text.substr(from));
  return pieces;
}

std::string join(const std::vector<std::string>& parts, std::string_view separator) {
  std::string text;
  for (size_t i = 0; i < parts.size(); ++i) {
    if (i > 0) text += separator;
    text += parts[i];
  }
  return text;
}

std::string ltrim(std::string_view text) {
  return std::string(text.substr(std::min(text.find_first_not_of(blanks), text.size())));
}
std::string rtrim(std::string_view text) {
  return std::string(text.substr(0, text.find_last_not_of(blanks) + 1));
}
std::string trim(std::string_view text) { return ltrim(rtrim(text)); }

bool isLetter(char c) { return toLower(c) >= 'a' && toLower(c) <= 'z'; }
std::string toLowerCase(std::string_view text) { return mapLetters(text, toLower); }
std::string toUpperCase(std::string_view text) { return mapLetters(text, toUpper); }

std::string ucfirst(std::string_view text) {
  std::string result(text);
  if (!result.empty()) result[0] = toUpper(result[0]);
  return result;
}

std::string htmlspecialchars(std::string_view text) {
  std::string result;
  for (const char c : text) {
    switch (c) {
      case '&': result += "&amp;"; break;
      case '"': result += "&quot;"; break;
      case '\'': result += "&#039;"; break;
      case '<': result += "&lt;"; break;
      case '>': result += "&gt;"; break;
      default: result += c;
    }
  }
  return result;
}

std::string encodeURI(std::string_view text) {
  std::string result;
  for (const char c : text) {
    if (isLetter(c) || (c >= '0' && c <= '9') || c == '.' || c == '-')
      result += c;
    else
      result += c == ' ' ? "+" : format("%%%02X", static_cast<unsigned char>(c));
  }
  return result;
}

std::vector<std::string> splitCharacter(std::string_view text) {
  std::vector<std::string> characters;
  bool isDropping = false;  // after a byte that never begins a character
  for (const char c : text) {
    const auto byte = static_cast<unsigned char>(c);
    if (byte >= 128 && byte <= 191) {
      if (!isDropping && !characters.empty()) characters.back() += c;
      continue;
    }
    isDropping = byte >= 128 && (byte < 194 || byte > 244);
    if (!isDropping) characters.emplace_back(1, c);
  }
  return characters;
}

// Also counts characters of 5 and 6 bytes, which older versions of UTF-8 had.
size_t utf8len(std::string_view text) {
  size_t count = 0;
  for (size_t position = 0; position < text.size(); ++count) {
    const auto lead = static_cast<unsigned char>(text[position]);
    position += lead < 192 ? 1 : lead < 224 ? 2 : lead < 240 ? 3 : lead < 248 ? 4 : lead < 252 ? 5 : 6;
  }
  return count;
}

std::string toUtf8(uint32_t codePoint) {
  const auto byte = [](uint32_t bits) { return static_cast<char>(bits); };
  if (codePoint < 0x80) return {byte(codePoint)};
  if (codePoint < 0x800) return {byte(0xC0 | codePoint >> 6), byte(0x80 | (codePoint & 0x3F))};
  if (codePoint >= 0x10000) return {};
  return {byte(0xE0 | codePoint >> 12), byte(0x80 | (codePoint >> 6 & 0x3F)),
          byte(0x80 | (codePoint & 0x3F))};
}

std::string_view characterAt(std::string_view text, size_t byteOffset) {
  const auto lead = static_cast<unsigned char>(text[byteOffset]);
  const size_t byteCount = lead < 0xC0 ? 1 : lead < 0xE0 ? 2 : lead < 0xF0 ? 3 : 4;
  size_t end = byteOffset + 1;
  while (end < std::min(text.size(), byteOffset + byteCount) && (text[end] & 0xC0) == 0x80) ++end;
  return text.substr(byteOffset, end - byteOffset);
}

uint32_t codePointOf(std::string_view character) {
  const auto lead = static_cast<unsigned char>(character[0]);
  uint32_t code = character.size() > 1 ? lead & (0xFFu >> (character.size() + 1)) : lead;
  for (const char byte : character.substr(1)) code = code << 6 | (byte & 0x3F);
  return code;
}

std::string firstCharacters(std::string_view text, size_t count) {
  size_t end = 0;
  for (; count > 0 && end < text.size(); --count) end += characterAt(text, end).size();
  return std::string(text.substr(0, end));
}

bool isVisibleCharacter(std::string_view character) {
  const uint32_t code = codePointOf(character);
  const bool isAscii = code >= ' ' && code <= '~';  // for speed
  return isAscii || code < std::ranges::lower_bound(invisibleRanges, code, {}, &Range::last)->first;
}

std::string sanitizedUserText(std::string_view text, size_t maxLength) {
  std::string result;
  for (size_t position = 0; position < text.size() && maxLength > 0;) {
    const std::string_view character = characterAt(text, position);
    position += character.size();
    if (!isVisibleCharacter(character)) continue;
    result += character;
    if (character == "<") result += markupBlocker;
    --maxLength;
  }
  return result;
}

std::string withoutMarkup(std::string_view text) {
  std::string result;
  const size_t endOfMarkup = text.rfind('>') + 1;  // 0 if there is no ">"
  for (size_t position = 0; position < text.size();) {
    const std::string_view character = characterAt(text, position);
    position += character.size();
    const bool isMarkup =
        character == "<" && position < endOfMarkup && !text.substr(position).starts_with(markupBlocker);
    if (isMarkup)
      position = text.find('>', position) + 1;
    else if (isVisibleCharacter(character))
      result += character;
  }
  return result;
}

}  // namespace club
