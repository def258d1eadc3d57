// Reads the keyboard and the mouse.
//
//   TerminalInput input(STDIN_FILENO);
//   switch (const auto [key, line, mousePosition] = input.next(); key) { ... }  // every frame
#pragma once

#include <termios.h>

#include <chrono>
#include <optional>
#include <string>
#include <string_view>

namespace club::terminal {

class TerminalInput {
 public:
  explicit TerminalInput(int inputDescriptor);
  ~TerminalInput();
  TerminalInput(const TerminalInput&) = delete;
  TerminalInput& operator=(const TerminalInput&) = delete;

  enum class Key {  // `isMouse`, `onlyMoves` and `endsTyping` depend on the order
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
    WheelUp,
    WheelDown,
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
    // Such an event takes effect at once unless it moves a slider, so the game can take the next one in the same frame.
    bool onlyMoves() const { return (key >= Key::Up && key <= Key::WheelDown) || key == Key::MouseDrag; }
  };
  InputEvent next();
  void wait(std::chrono::milliseconds longest) const;  // for the next input
  bool hasRecentInput() const;
  bool isWritingText = false;  // if true, "?" belongs to the text and doesn't open the help
  const std::string& partialInput() const { return partialInput_; }
  void clearPartialInput() { partialInput_.clear(); }
  void pause();

 private:
  int inputDescriptor_;
  std::optional<termios> originalSettings_;
  // Characters wait here until the game has taken all earlier keys, so that it takes them in the player's order.
  std::string received_;
  std::string escapeSequence_, partialInput_;
  double receivedAt_ = 0;
  bool hasInputEnded_ = false, isDiscardingPaste_ = false, mustReportTruncation_ = false;

  void disableBufferingAndEcho();
  void restoreTerminalSettings() const;
  void receive();
  void add(char c);
  InputEvent eventFrom(char c);
  InputEvent addToEscapeSequence(char c);
  InputEvent endEscapeSequence();
  InputEvent leave();
};

}  // namespace club::terminal
