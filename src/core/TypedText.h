// Checks and corrects texts that other players will read. Each screen calls the functions that it needs.
#pragma once

#include <string>

namespace club {

bool hasForbiddenWord(const std::string& text);  // case-sensitive; the forbidden words are in capitals
// Removes spaces and invisible characters at both ends.
std::string trimInvisibleCharacters(const std::string& typed);
std::string withoutEmoji(const std::string& typed);  // the server can't store emoji

}  // namespace club
