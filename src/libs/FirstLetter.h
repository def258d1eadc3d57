// Finds the letter that a name is listed under. Chinese names use their pinyin.
#pragma once

#include <string>
#include <string_view>

namespace club {

// "A" to "Z", "#" for any other first character, "" for an empty text
std::string firstLetter(std::string_view text);

}  // namespace club
