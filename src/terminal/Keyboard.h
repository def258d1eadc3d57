// Reads lines, keys and the mouse without waiting, one event a frame. Only the first lines of a paste count, as a player
// doesn't mean a column of numbers as commands.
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
  explicit Keyboard(int input);  // handles signals such as SIGINT until it is destroyed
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
    Release,         // perhaps in another place
    Leave,           // Ctrl-C or Ctrl-D
    End,             // the terminal closes, or the computer shuts down
    Pause,           // Ctrl-Z
    Back,            // after Ctrl-Z, when other programs have used the terminal
    PasteTruncated,  // the rest of a paste was dropped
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
  const std::string& partialLine() const { return partialLine_; }  // before Enter
  void pause();                                                    // until the player returns

 private:
  int input_;
  std::optional<termios> originalSettings_;   // none if the terminal edits the lines
  std::string partialLine_, escapeSequence_;  // the bytes of a key so far
  std::deque<KeyEvent> events_;
  bool hasEnded_ = false;
  bool isDroppingPaste_ = false, isPasteUnreported_ = false;
  int quietFrames_ = 0;  // frames

  void captureKeys();
  void restoreTerminalSettings() const;
  void read();
  void take(char c);
  void readEscapeSequence(char c);
  void addLine(std::string line);
  void forget();
};

}  // namespace club::terminal
