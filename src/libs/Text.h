// Taking texts apart, putting them together and encoding them. Texts are UTF-8; unless a name says otherwise
// these work on bytes, and change the case of the 26 Latin letters only.
#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace club {

// As printf, checked by the compiler: format("%02d:%02d", minutes, seconds).
std::string format(const char* pattern, ...) __attribute__((format(printf, 1, 2)));

// Empty pieces stay. Without a separator there are none.
std::vector<std::string> split(std::string_view text, std::string_view separator);
std::string join(const std::vector<std::string>& parts, std::string_view separator);
std::string ltrim(std::string_view text);
std::string rtrim(std::string_view text);
std::string trim(std::string_view text);

bool isLetter(char c);
std::string lowerCase(std::string_view text);
std::string upperCase(std::string_view text);
std::string ucfirst(std::string_view text);  // the first letter large

std::string htmlspecialchars(std::string_view text);
std::string nl2br(std::string_view text);
std::string text2html(std::string_view text);
std::string encodeURI(std::string_view text);  // a blank becomes "+"
std::string urlencode(std::string_view text);  // the same with line ends as carriage return and line feed

// Characters
std::vector<std::string> splitCharacter(std::string_view text);
size_t utf8len(std::string_view text);          // a character cut off at the end counts as one
std::string utf8Character(uint32_t codePoint);  // "" from 65536 on
std::string_view characterAt(std::string_view text, size_t at);  // with the bytes that belong to it
uint32_t codePoint(std::string_view character);
std::string truncated(std::string_view text, size_t count);
// The text up to its first plain Latin letter, digit or sign, and the rest.
std::pair<std::string, std::string> splitWordAndNumber(std::string_view text);

// What a player wrote, for others to see: none of it is markup, controls the screen, turns the text round or
// hides in it, and there is an end to it. Line feeds stay.
std::string sanitizedUserText(std::string_view text, size_t longest = 1000);
// Our own texts as they show: <color=#fff> does not.
std::string withoutMarkup(std::string_view text);

}  // namespace club
