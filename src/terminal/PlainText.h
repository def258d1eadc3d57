// Cleans texts from the screen, and recognises numbers and sentences.
#pragma once

#include <string>
#include <string_view>

namespace club::terminal {

std::string plainText(const std::string& text);
std::string normalizedCaption(const std::string& text);  // "VIP matches left" for "VIP Matches Left:"
bool looksNumeric(const std::string& text);              // true for texts such as "5", "100/120" or "x20K"
bool isAllDigits(std::string_view text);
bool isSentence(const std::string& text);

}  // namespace club::terminal
