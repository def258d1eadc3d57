// Measures and wraps text in terminal columns. Chinese, Japanese, Korean and emoji characters take two columns.
#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace club::terminal {

using Lines = std::vector<std::string>;

struct Window {
  size_t rows = 0, columns = 0;
  bool operator==(const Window&) const = default;
};

inline constexpr const char* columnGap = "  ";

size_t displayWidth(std::string_view text);
std::string_view truncateToWidth(std::string_view text, size_t columns);
std::string padded(const std::string& text, size_t width);
void append(Lines& lines, Lines more);
Lines wrappedItems(const Lines& items, size_t width);
Lines wrapped(const std::string& text, size_t width);
bool canFit(const Lines& lines, size_t width);

}  // namespace club::terminal
