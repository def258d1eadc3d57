// The letter under which a name stands in an alphabetical list: of a Chinese name, that of its Mandarin
// reading.
#pragma once

#include <string>
#include <string_view>

namespace club {

std::string firstLetter(std::string_view text);  // "A" to "Z", "#" for all others, "" for an empty text

}  // namespace club
