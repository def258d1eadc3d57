// What a text that others will read may hold. Whoever takes one in asks what his screen needs.
#pragma once

#include <string>

namespace club {

bool hasForbiddenWord(const std::string& text);      // as written: the words are in capitals
std::string withoutEmoji(const std::string& typed);  // which the server can't keep

}  // namespace club
