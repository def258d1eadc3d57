// How much room texts take in a line. Most signs take a column; Chinese, Japanese and Korean ones and emoji take two,
// and a mark on the sign before it takes none.
#pragma once

#include <string_view>

namespace club::terminal {

size_t displayWidth(std::string_view text);
// As much as fits, without the rest's cost
std::string_view truncateToWidth(std::string_view text, size_t columns);

}  // namespace club::terminal
