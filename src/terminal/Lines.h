#pragma once

#include <string>
#include <vector>

namespace club::terminal {

using Lines = std::vector<std::string>;

inline constexpr const char* gap = "  ";

std::string padded(const std::string& text, size_t width);
void append(Lines& lines, Lines more);
// Fits as many items on each line as possible, and keeps the line breaks within an item
Lines wrappedItems(const Lines& items, size_t width);
Lines wrapped(const std::string& text, size_t width);  // breaks the text at spaces
bool fit(const Lines& lines, size_t width);

}  // namespace club::terminal
