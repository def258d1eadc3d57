// Checks for typed text that other players will read. Each screen calls the checks that it needs.
#pragma once

#include <string>

namespace club {

bool hasForbiddenWord(const std::string& text);      // compares exactly: the forbidden words are in capitals
std::string withoutEmoji(const std::string& typed);  // the server can't store emoji

}  // namespace club
