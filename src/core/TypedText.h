// Checks and cleans text that the player has typed.
#pragma once

#include <string>

namespace club {

bool containsForbiddenWord(const std::string& text);  // case-sensitive
std::string trimInvisibleCharacters(const std::string& text);
// Removes emoji and a few rare letters, because the server can't store characters of four bytes in UTF-8.
std::string withoutFourByteCharacters(const std::string& text);

}  // namespace club
