#include "terminal/TerminalInput.h"

#include <poll.h>
#include <termios.h>
#include <unistd.h>

#include <algorithm>
#include <array>
#include <cctype>
#include <cerrno>
#include <csignal>
#include <cstdio>
#include <utility>

#include "host/Time.h"
#include "terminal/Styles.h"

namespace club::terminal {
namespace {

using Key = TerminalInput::Key;

constexpr char backspace = '\b', erase = 127;
constexpr unsigned char maxUtf8Byte = 0xF4;  // higher bytes mark styles

constexpr int maxReads = 10;  // at a time, so that endless input can't freeze the game
constexpr std::ptrdiff_t maxWaitingLines = 10;
// In seconds
constexpr double timeForSequence = 0.05;  // Esc is also the first character of other keys
constexpr double pauseAfterPaste = 0.3;

constexpr std::array signals{SIGINT, SIGTSTP, SIGCONT, SIGTERM, SIGHUP, SIGQUIT};
volatile std::sig_atomic_t isReceived[NSIG] = {};

bool endsGame(int signal) { return signal == SIGTERM || signal == SIGHUP || signal == SIGQUIT; }

void handleSignals() {
  for (const int each : signals)
    std::signal(each, [](int signal) {
      isReceived[signal] = 1;
      // A second signal ends the program at once, in case it hangs.
      if (endsGame(signal)) std::signal(signal, SIG_DFL);
    });
}

bool takeSignal(int signal) {
  const bool wasReceived = isReceived[signal] != 0;
  isReceived[signal] = 0;
  return wasReceived;
}

// In the background, the game must pause, because it would draw over the shell.
bool isInBackground(int inputDescriptor) {
  const pid_t foregroundGroup = ::tcgetpgrp(inputDescriptor);
  return foregroundGroup > 0 && foregroundGroup != ::getpgrp();
}

bool hasInput(int inputDescriptor, std::chrono::milliseconds patience = {}) {
  pollfd file{inputDescriptor, POLLIN, 0};
  return ::poll(&file, 1, static_cast<int>(patience.count())) > 0;
}

struct KeyCode {
  std::string_view sequence;
  Key key;
};
constexpr KeyCode keyCodes[] = {{"[A", Key::Up},      {"[B", Key::Down},     {"[C", Key::Right},
                                {"[D", Key::Left},    {"OA", Key::Up},       {"OB", Key::Down},
                                {"OC", Key::Right},   {"OD", Key::Left},     {"[Z", Key::Previous},
                                {"[5~", Key::PageUp}, {"[6~", Key::PageDown}};

void removeLastCharacter(std::string& text) {
  while (!text.empty() && (text.back() & 0xC0) == 0x80)
    text.pop_back();  // the other bytes of a UTF-8 character
  if (!text.empty()) text.pop_back();
}

// Reads a mouse event such as "[<0;12;7M": button, column, row, and M for a press or m for a release.
TerminalInput::InputEvent mouseEventFrom(const std::string& sequence) {
  int button = 0;
  size_t column = 0, row = 0;
  char action = 0;
  constexpr int dragButton = 32, wheelUp = 64, wheelDown = 65;
  if (std::sscanf(sequence.c_str(), "[<%d;%zu;%zu%c", &button, &column, &row, &action) != 4) return {};
  if (button == wheelUp || button == wheelDown) return {button == wheelUp ? Key::WheelUp : Key::WheelDown};
  if (button != 0 && button != dragButton) return {};
  return {button == dragButton ? Key::MouseDrag
          : action == 'M'      ? Key::MousePress
                               : Key::MouseRelease,
          "",
          {row - 1, column - 1}};
}

}  // namespace

TerminalInput::TerminalInput(int inputDescriptor) : inputDescriptor_(inputDescriptor) {
  handleSignals();
  disableBufferingAndEcho();
}

void TerminalInput::disableBufferingAndEcho() {
  ::tcdrain(inputDescriptor_);  // in the background, this stops the game before it reads the shell's settings
  termios settings{};
  if (!terminalFeatures.canMoveCursor || ::tcgetattr(inputDescriptor_, &settings) != 0) return;
  originalSettings_ = settings;
  settings.c_lflag &= ~static_cast<tcflag_t>(ICANON | ECHO);
  settings.c_iflag &= ~static_cast<tcflag_t>(IXON);  // Ctrl-S would freeze the game
  ::tcsetattr(inputDescriptor_, TCSANOW, &settings);
}

void TerminalInput::restoreTerminalSettings() const {
  if (originalSettings_) ::tcsetattr(inputDescriptor_, TCSANOW, &*originalSettings_);
}

// Discards the rest of the input, so that the shell doesn't execute it
TerminalInput::~TerminalInput() {
  ::tcflush(inputDescriptor_, TCIFLUSH);
  restoreTerminalSettings();
  for (const int each : signals) std::signal(each, SIG_DFL);
}

TerminalInput::InputEvent TerminalInput::next() {
  if (isInBackground(inputDescriptor_)) pause();
  receive();
  if (takeSignal(SIGTERM) || takeSignal(SIGHUP) || takeSignal(SIGQUIT)) return {Key::Terminate};
  if (takeSignal(SIGINT) || std::exchange(hasInputEnded_, false)) return leave();
  if (takeSignal(SIGTSTP)) return {Key::Suspend};
  if (takeSignal(SIGCONT)) return {Key::Redraw};
  while (!received_.empty()) {
    const char c = received_.front();
    received_.erase(0, 1);
    if (InputEvent event = eventFrom(c); event.key != Key::None) return event;
  }
  const bool isEscapeKey = escapeSequence_.size() == 1 && hostTime().realTime > receivedAt_ + timeForSequence;
  if (isEscapeKey) return endEscapeSequence();
  return {std::exchange(mustReportTruncation_, false) ? Key::PasteTruncated : Key::None};
}

void TerminalInput::wait(std::chrono::milliseconds longest) const { hasInput(inputDescriptor_, longest); }

bool TerminalInput::hasRecentInput() const {
  constexpr double timeToRespond = 0.3;  // in seconds
  return hostTime().realTime < receivedAt_ + timeToRespond;
}

void TerminalInput::pause() {
  for (const int each : signals) std::signal(each, SIG_DFL);  // so that the shell can end the stopped game
  restoreTerminalSettings();
  std::raise(SIGTSTP);
  disableBufferingAndEcho();
  isReceived[SIGCONT] = 1;  // redraws the page, even if no shell could stop the game
  handleSignals();
}

void TerminalInput::receive() {
  const double time = hostTime().realTime;
  for (int readCount = 0; readCount < maxReads && hasInput(inputDescriptor_); ++readCount) {
    char buffer[4096];
    const ssize_t length = ::read(inputDescriptor_, buffer, sizeof buffer);
    if (length < 0 && errno == EINTR) continue;
    if (length <= 0) return void(hasInputEnded_ = true);
    receivedAt_ = time;
    for (const char c : std::string_view(buffer, static_cast<size_t>(length))) add(c);
  }
  if (time > receivedAt_ + pauseAfterPaste) isDiscardingPaste_ = false;
}

void TerminalInput::add(char c) {
  // A key that is held down can repeat faster than the game takes it. It must not go on after the player lets go. Two
  // show that the player didn't press it just once.
  constexpr std::string_view singleKeys = "\n\f\033";
  const bool isHeldDown = singleKeys.find(c) != singleKeys.npos && received_.ends_with(std::string(2, c));
  if (isDiscardingPaste_ || isHeldDown) return;
  if (c != '\n' || std::ranges::count(received_, '\n') < maxWaitingLines) return void(received_ += c);
  received_.erase(received_.rfind('\n') + 1);
  isDiscardingPaste_ = mustReportTruncation_ = true;
}

// Returns no event if the key needs more characters, or if it only changes the typed text.
TerminalInput::InputEvent TerminalInput::eventFrom(char c) {
  constexpr char escape = '\033', eraseLine = 'U' - '@', endOfInput = 'D' - '@', redraw = 'L' - '@';
  if (!escapeSequence_.empty()) return addToEscapeSequence(c);
  const bool isFirst = partialInput_.empty(), isKey = isFirst && originalSettings_;
  if (c == '\n') return {Key::Line, std::exchange(partialInput_, {})};
  if (c == '\t') return {Key::Next};
  if (c == ' ' && isKey) {
    while (received_.starts_with("  ")) received_.erase(0, 1);  // the key is held down
    return {Key::Space};
  }
  if (c == '?' && isKey && !isWritingText) return {Key::Line, "?"};
  if (c == endOfInput && isFirst) return leave();
  if (c == redraw) {
    // In a simple terminal, the player must also press Enter.
    if (!originalSettings_ && isFirst && received_.starts_with('\n')) received_.erase(0, 1);
    return {Key::Redraw};
  }
  if (c == escape)
    escapeSequence_ = c;
  else if (c == erase || c == backspace)
    removeLastCharacter(partialInput_);
  else if (c == eraseLine)
    partialInput_.clear();
  else if (const auto byte = static_cast<unsigned char>(c); std::iscntrl(byte) == 0 && byte <= maxUtf8Byte)
    partialInput_ += c;
  return {};
}

TerminalInput::InputEvent TerminalInput::addToEscapeSequence(char c) {
  const bool isFirst = escapeSequence_.size() == 1,
             isControl = std::iscntrl(static_cast<unsigned char>(c)) != 0;
  if (isControl || (isFirst && c != '[' && c != 'O')) {
    // Alt also sends Esc first. Esc would delete the typed text.
    const bool isErasing = c == erase || c == backspace,
               hasAlt = isFirst && (isErasing || (!isControl && !partialInput_.empty()));
    if (hasAlt) escapeSequence_.clear();
    // In a simple terminal, the player must also press Enter.
    const bool onlySendsEscape = isFirst && c == '\n' && !originalSettings_;
    if (!onlySendsEscape) received_.insert(received_.begin(), c);
    return endEscapeSequence();
  }
  escapeSequence_ += c;
  if (isFirst || c < '@') return {};
  const std::string sequence = std::exchange(escapeSequence_, {}).substr(1);
  const auto* const keyCode = std::ranges::find(keyCodes, sequence, &KeyCode::sequence);
  return keyCode == std::end(keyCodes) ? mouseEventFrom(sequence) : InputEvent{keyCode->key};
}

// Esc clears the typed text, or goes back if there is none.
TerminalInput::InputEvent TerminalInput::endEscapeSequence() {
  const bool isEscapeKey = std::exchange(escapeSequence_, "").size() == 1;
  return {isEscapeKey && std::exchange(partialInput_, "").empty() ? Key::Escape : Key::None};
}

TerminalInput::InputEvent TerminalInput::leave() {
  received_.clear(), partialInput_.clear();
  return {Key::Leave};
}

}  // namespace club::terminal
