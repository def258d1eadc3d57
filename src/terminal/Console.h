// The window in which the player reads and types: the page, and below it the line that he types, with the cursor. A
// terminal that can't move its cursor gets each page below the last one, when he has typed or it has become another.
#pragma once

#include <chrono>
#include <cstdio>
#include <string>

#include "terminal/Layout.h"

namespace club::terminal {

class Console {
 public:
  explicit Console(std::FILE* out);  // finds out what the terminal can do
  ~Console() { clear(); }
  Console(const Console&) = delete;
  Console& operator=(const Console&) = delete;

  Window window() const;                                                  // above what he types
  void draw(const Lines& page, const std::string& typed, size_t cursor);  // what has changed
  void prompt() { hasTyped_ = true; }                                     // he has typed something
  void clear();                                                           // for others who write there
  void begin();                                                           // after that

 private:
  std::FILE* out_;
  Lines drawn_;
  size_t cursor_ = 0;
  bool hasTyped_ = true;
  std::chrono::steady_clock::time_point drawnAt_{};

  void print(Lines page);
};

}  // namespace club::terminal
