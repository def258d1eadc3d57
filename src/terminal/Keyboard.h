// Reads typed lines, keys and the mouse without blocking, one event per frame. Accepts only the first lines
// of a pasted text, because it may not be meant as commands.
//
//   Keyboard keyboard(STDIN_FILENO);
//   switch (const auto [key, line, at] = keyboard.next(); key) { ... }  // every frame
#pragma once

#include <termios.h>

#include <deque>
#include <optional>
#include <string>
#include <string_view>

namespace club::terminal {

class Keyboard {
 public:
  explicit Keyboard(int input);  // handles signals such as SIGINT until the object is destroyed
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
    Space,  // only if nothing has been typed yet
    Press,
    Drag,
    Release,
    Leave,  // Ctrl-C or Ctrl-D
    End,    // the terminal was closed, or the computer is shutting down
    Pause,  // Ctrl-Z
    Back,
    PasteTruncated,
  };
  struct Place {
    size_t row = 0, column = 0;
  };
  struct InputEvent {
    Key key = Key::None;
    std::string line{};
    Place at{};
  };
  InputEvent next();
  const std::string& partialLine() const { return partialLine_; }
  void pause();

 private:
  int inputDescriptor_;
  std::optional<termios> originalSettings_;
  std::string partialLine_, escapeSequence_;
  std::deque<InputEvent> events_;
  bool hasInputEnded_ = false;
  bool isDiscardingPaste_ = false, mustReportTruncation_ = false;
  int framesSinceInput_ = 0;

  void disableLineBuffering();
  void restoreTerminalSettings() const;
  void read();
  void take(char c);
  void addToEscapeSequence(char c);
  void addLine(std::string line);
  void forget();
};

}  // namespace club::terminal
