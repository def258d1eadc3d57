// The window in which the player reads and types. The cursor waits behind the prompt in its first line, so that nothing
// that is drawn disturbs who types.
#pragma once

#include <cstdio>
#include <string>

#include "terminal/Layout.h"

namespace club::terminal {

class Console {
 public:
  explicit Console(std::FILE* out) : out_(out) { begin(); }
  ~Console() { clear(); }
  Console(const Console&) = delete;
  Console& operator=(const Console&) = delete;

  Window window() const;                // below the prompt
  void draw(const std::string& lines);  // if they have changed
  void prompt();                        // anew, as a line was typed over what was drawn
  void clear();                         // for others who write there
  void begin();                         // after that

 private:
  std::FILE* out_;
  std::string drawn_;
};

}  // namespace club::terminal
