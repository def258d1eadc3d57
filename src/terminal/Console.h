// Draws the page and the line that the player types, or prints a transcript.
#pragma once

#include <cstdio>
#include <string>

#include "terminal/Lines.h"
#include "terminal/Styles.h"

namespace club::terminal {

class Console {
 public:
  explicit Console(std::FILE* output);
  ~Console() { switchToShell(); }
  Console(const Console&) = delete;
  Console& operator=(const Console&) = delete;

  Window window() const;
  void draw(const PaintedLines& page, const PaintedLines& prompt, size_t cursorColumn);
  void print(const std::string& text);
  void switchToShell();       // call this before other programs use the terminal
  void switchToGameScreen();  // call this after other programs have used the terminal

 private:
  std::FILE* out_;
  Lines drawnLines_;
  size_t cursorColumn_ = 0;

  void write(const std::string& text);
};

}  // namespace club::terminal
