// Measures text in terminal columns. Chinese, Japanese, Korean and emoji characters take two columns.
#pragma once

#include <string_view>

namespace club::terminal {

size_t displayWidth(std::string_view text);
std::string_view truncateToWidth(std::string_view text, size_t columns);

}  // namespace club::terminal
