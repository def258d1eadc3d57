// Draws the page and the line that the player types. If the terminal can't move its cursor, prints each page
// below the previous one.
#pragma once

#include <chrono>
#include <cstdio>
#include <string>

#include "terminal/Layout.h"

namespace club::terminal {

class Console {
 public:
  explicit Console(std::FILE* output);
  ~Console() { switchToShell(); }
  Console(const Console&) = delete;
  Console& operator=(const Console&) = delete;

  Window window() const;
  void draw(const Lines& pageLines, const std::string& promptLine, size_t cursorColumn);
  void onInput() { hasNewInput_ = true; }
  void switchToShell();       // call this before other programs use the terminal
  void switchToGameScreen();  // call this after other programs have used the terminal

 private:
  std::FILE* out_;
  Lines drawnLines_;
  size_t cursorColumn_ = 0;
  bool hasNewInput_ = true;
  std::chrono::steady_clock::time_point drawnAt_{};

  void print(Lines pageLines);
};

}  // namespace club::terminal
