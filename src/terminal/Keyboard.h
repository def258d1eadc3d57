// What the player types in the terminal, one thing a frame, without ever waiting for him: whole lines, and the
// keys that act at once. Of what is pasted only the first lines count: nobody means to touch what a column of
// numbers names, or to wait until all is obeyed.
//
//   Keyboard keyboard(STDIN_FILENO);
//   switch (const auto [key, line] = keyboard.next(); key) { ... }   // every frame
#pragma once

#include <deque>
#include <string>
#include <string_view>

namespace club::terminal {

class Keyboard {
 public:
  explicit Keyboard(int input);  // has the signals that end or stop a program until it goes
  ~Keyboard();
  Keyboard(const Keyboard&) = delete;
  Keyboard& operator=(const Keyboard&) = delete;

  enum class Key {
    None,
    Line,
    Leave,    // Ctrl-C or Ctrl-D
    End,      // the terminal closes, or the computer shuts down: nobody is there to be asked
    Pause,    // Ctrl-Z
    Back,     // after that, when others have written on the terminal
    TooMuch,  // of a paste the rest was left out
  };
  struct Typed {
    Key key = Key::None;
    std::string line{};
  };
  Typed next();
  void pause();  // until he comes back

 private:
  int input_;
  std::string begun_;  // a line without its end
  std::deque<std::string> lines_;
  bool hasEnded_ = false;
  bool isTooMuch_ = false, isUntold_ = false;
  int quietFor_ = 0;  // frames

  void read();
  void take(std::string_view typed);
  void takeLine(std::string line);
  void forget();
};

}  // namespace club::terminal
