// What the player types, one thing a frame, without ever waiting for him: lines, keys that act at once, and the mouse. Of
// what is pasted only the first lines count: nobody means to touch what a column of numbers names, or to wait until all
// is obeyed.
//
//   Keyboard keyboard(STDIN_FILENO);
//   switch (const auto [key, line, at] = keyboard.next(); key) { ... }   // every frame
#pragma once

#include <termios.h>

#include <deque>
#include <optional>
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
    Up,
    Down,
    Left,
    Right,
    Next,  // Tab
    Previous,
    PageUp,
    PageDown,
    Escape,
    Press,  // the mouse
    Drag,
    Release,         // perhaps elsewhere
    Leave,           // Ctrl-C or Ctrl-D
    End,             // the terminal closes, or the computer shuts down: nobody is there to be asked
    Pause,           // Ctrl-Z
    Back,            // after that, when others have written on the terminal
    PasteTruncated,  // of a paste the rest was left out
  };
  struct Place {
    size_t row = 0, column = 0;
  };
  struct KeyEvent {
    Key key = Key::None;
    std::string line{};
    Place at{};
  };
  KeyEvent next();
  const std::string& partialLine() const { return partialLine_; }  // a line without its end
  void pause();                                                    // until he comes back

 private:
  int input_;
  std::optional<termios> originalSettings_;   // how the terminal was; none: it edits the lines itself
  std::string partialLine_, escapeSequence_;  // and the beginning of a key's signs
  std::deque<KeyEvent> events_;
  bool hasEnded_ = false;
  bool isTooMuch_ = false, isPasteUnreported_ = false;
  int quietFrames_ = 0;  // frames

  void captureKeys();
  void restoreKeys() const;
  void read();
  void take(char c);
  void readEscapeSequence(char c);
  void addLine(std::string line);
  void forget();
};

}  // namespace club::terminal
