// Checks and cleans text that the player has typed.
#pragma once

#include <string>

namespace club {

bool containsForbiddenWord(const std::string& text);  // case-sensitive
std::string trimInvisibleCharacters(const std::string& text);
std::string withoutEmoji(const std::string& text);  // the server can't store emoji

}  // namespace club
