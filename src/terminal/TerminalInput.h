// Reads the keyboard and the mouse, one event per frame.
//
//   TerminalInput input(STDIN_FILENO);
//   switch (const auto [key, line, mousePosition] = input.next(); key) { ... }  // every frame
#pragma once

#include <termios.h>

#include <deque>
#include <optional>
#include <string>
#include <string_view>

#include "terminal/Wheel.h"

namespace club::terminal {

class TerminalInput {
 public:
  explicit TerminalInput(int inputDescriptor);
  ~TerminalInput();
  TerminalInput(const TerminalInput&) = delete;
  TerminalInput& operator=(const TerminalInput&) = delete;

  enum class Key {  // `isMouse` and `endsTyping` depend on the order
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
    MousePress,
    MouseDrag,
    MouseRelease,
    Leave,      // Ctrl-C or Ctrl-D
    Terminate,  // Ctrl-\, SIGTERM or SIGHUP
    Suspend,    // Ctrl-Z
    Redraw,     // Ctrl-L, or after Ctrl-Z
    PasteTruncated,
  };
  struct CellPosition {
    size_t row = 0, column = 0;
  };
  struct InputEvent {
    Key key = Key::None;
    std::string line{};
    CellPosition mousePosition{};
    bool isMouse() const { return key >= Key::MousePress && key <= Key::MouseRelease; }
  };
  InputEvent next();
  bool isWritingText = false;  // if true, "?" belongs to the text and doesn't open the help
  const std::string& partialInput() const { return partialInput_; }
  void clearPartialInput() { partialInput_.clear(); }
  void pause();

 private:
  int inputDescriptor_;
  std::optional<termios> originalSettings_;
  std::string partialInput_, escapeSequence_;
  std::deque<InputEvent> events_;
  bool hasInputEnded_ = false;
  bool isDiscardingPaste_ = false, mustReportTruncation_ = false;
  bool hasIgnoredKey_ = false;
  int framesSinceInput_ = 0, newNotchCount_ = 0;
  Wheel wheel_;
  Key wheelDirection_ = Key::None;  // PageUp, PageDown or None

  void disableBufferingAndEcho();
  void restoreTerminalSettings() const;
  void read();
  void handleCharacter(char c);
  void addToEscapeSequence(char c);
  void turnWheel();
  void addEvent(const InputEvent& event);
  void addLine(std::string line);
  void discardInput();
};

}  // namespace club::terminal
