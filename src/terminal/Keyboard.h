// Reads the keyboard and the mouse, one event per frame.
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
  explicit Keyboard(int input);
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
    End,    // SIGTERM or SIGHUP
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
