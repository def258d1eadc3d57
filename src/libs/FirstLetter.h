// The letter under which a name appears in an alphabetical list. Chinese names use the first letter of their
// Mandarin reading.
#pragma once

#include <string>
#include <string_view>

namespace club {

std::string firstLetter(std::string_view text);  // "A" to "Z", "#" for all others, "" for an empty text

}  // namespace club
