// Finds the letter under which a name appears in an alphabetical list. Chinese names are listed by their
// pinyin.
#pragma once

#include <string>
#include <string_view>

namespace club {

std::string firstLetter(std::string_view text);  // "A" to "Z", "#" for all others, "" for an empty text

}  // namespace club
