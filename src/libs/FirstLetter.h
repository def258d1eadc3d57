// Finds a name's letter in an alphabetical list. Chinese names use their pinyin.
#pragma once

#include <string>
#include <string_view>

namespace club {

// "A" to "Z", "#" for any other first character, "" for an empty text
std::string firstLetter(std::string_view text);

}  // namespace club
