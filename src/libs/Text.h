// Splits, joins, trims and encodes UTF-8 strings. Case conversion changes only the letters A to Z.
#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

namespace club {

std::string format(const char* pattern, ...) __attribute__((format(printf, 1, 2)));

// Keeps empty parts.
std::vector<std::string> split(std::string_view text, std::string_view separator);
std::string join(const std::vector<std::string>& parts, std::string_view separator);
std::string ltrim(std::string_view text);
std::string rtrim(std::string_view text);
std::string trim(std::string_view text);

bool isLetter(char c);
std::string toLowerCase(std::string_view text);
std::string toUpperCase(std::string_view text);
std::string ucfirst(std::string_view text);

std::string htmlspecialchars(std::string_view text);
std::string encodeURI(std::string_view text);  // a space becomes "+"

std::vector<std::string> splitCharacter(std::string_view text);
size_t utf8len(std::string_view text);
std::string toUtf8(uint32_t codePoint);  // "" for code points above 65535
std::string_view characterAt(std::string_view text, size_t byteOffset);
uint32_t codePointOf(std::string_view character);
std::string firstCharacters(std::string_view text, size_t count);
bool isVisibleCharacter(std::string_view character);  // spaces and line breaks count as visible

// Makes a player's text safe to show to other players: disables markup, removes invisible characters, and
// keeps at most `maxLength` characters.
std::string sanitizedUserText(std::string_view text, size_t maxLength = 1000);
std::string withoutMarkup(std::string_view text);

}  // namespace club
