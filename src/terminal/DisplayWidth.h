// Measures texts in columns of the terminal. Most characters take one column. Chinese, Japanese, Korean and
// emoji characters take two, and combining marks take none.
#pragma once

#include <string_view>

namespace club::terminal {

size_t displayWidth(std::string_view text);
// Reads only the part that fits, because the text may be long.
std::string_view truncateToWidth(std::string_view text, size_t columns);

}  // namespace club::terminal
