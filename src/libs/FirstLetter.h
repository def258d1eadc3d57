// Finds the letter that a name is listed under. Chinese names are listed by their pinyin.
#pragma once

#include <string>
#include <string_view>

namespace club {

// Returns "A" to "Z", "#" for any other first character, or "" for an empty string.
std::string firstLetter(std::string_view text);

}  // namespace club
