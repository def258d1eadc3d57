// A grid of characters for drawing in the terminal
#pragma once

#include <algorithm>
#include <string>
#include <utility>
#include <vector>

#include "libs/Text.h"
#include "terminal/Lines.h"

namespace club::terminal {

class Canvas {
 public:
  Canvas(size_t rows, size_t columns, const std::string& background = " ")
      : cells_(rows, Lines(columns, background)) {}

  void put(size_t row, size_t column, std::string text) {
    if (row >= cells_.size()) return;
    Lines& cells = cells_[row];
    const size_t end = std::min(column + displayWidth(text), cells.size());
    for (size_t i = column + 1; i < end; ++i) cells[i].clear();
    if (column < end) cells[column] = std::move(text);
  }
  Lines lines() const {
    Lines lines;
    for (const Lines& row : cells_) lines.push_back(join(row, ""));
    return lines;
  }

 private:
  std::vector<Lines> cells_;
};

}  // namespace club::terminal
