// Checks for typed text that other players will read. Each screen calls the checks that it needs.
#pragma once

#include <string>

namespace club {

bool hasForbiddenWord(const std::string& text);  // compares exactly: the forbidden words are in capitals
// Also removes no-break spaces and other characters that nobody can see
std::string trimAllSpaces(const std::string& typed);
std::string withoutEmoji(const std::string& typed);  // the server can't store emoji

}  // namespace club
