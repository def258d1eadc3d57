// Draws the page and the line that the player types. A terminal that can't move its cursor gets a new page below the last
// one after each input, or if the page has changed.
#pragma once

#include <chrono>
#include <cstdio>
#include <string>

#include "terminal/Layout.h"

namespace club::terminal {

class Console {
 public:
  explicit Console(std::FILE* out);  // detects the features of the terminal
  ~Console() { clear(); }
  Console(const Console&) = delete;
  Console& operator=(const Console&) = delete;

  Window window() const;  // without the line that the player types
  void draw(const Lines& page, const std::string& typed, size_t cursor);  // only lines that have changed
  void prompt() { hasTyped_ = true; }                                     // after an input
  void clear();                                                           // for other programs
  void begin();                                                           // after other programs

 private:
  std::FILE* out_;
  Lines drawnLines_;
  size_t cursor_ = 0;
  bool hasTyped_ = true;
  std::chrono::steady_clock::time_point drawnAt_{};

  void print(Lines page);
};

}  // namespace club::terminal
