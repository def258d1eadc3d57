#pragma once

#include <string>
#include <vector>

namespace club::terminal {

using Lines = std::vector<std::string>;

inline constexpr const char* columnGap = "  ";

std::string padded(const std::string& text, size_t width);
void append(Lines& lines, Lines more);
Lines wrappedItems(const Lines& items, size_t width);
Lines wrapped(const std::string& text, size_t width);
bool canFit(const Lines& lines, size_t width);

}  // namespace club::terminal
