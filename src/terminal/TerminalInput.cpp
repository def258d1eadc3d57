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

#include "terminal/Styles.h"

namespace club::terminal {
namespace {

using Key = TerminalInput::Key;

constexpr std::ptrdiff_t maxQueuedEvents = 10;
constexpr int framesAfterPaste = 10;
constexpr int maxReads = 10'000;  // per frame, so that endless input can't freeze the game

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

bool hasInput(int inputDescriptor) {
  pollfd file{inputDescriptor, POLLIN, 0};
  return ::poll(&file, 1, 0) > 0;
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
  if (button == wheelUp || button == wheelDown) return {button == wheelUp ? Key::PageUp : Key::PageDown};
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
  read();
  if (takeSignal(SIGTERM) || takeSignal(SIGHUP) || takeSignal(SIGQUIT)) return {Key::Terminate};
  if (takeSignal(SIGINT) || std::exchange(hasInputEnded_, false)) {
    discardInput();
    return {Key::Leave};
  }
  if (takeSignal(SIGTSTP)) return {Key::Suspend};
  if (takeSignal(SIGCONT)) return {Key::Redraw};
  if (!events_.empty()) {
    InputEvent event = std::move(events_.front());
    events_.pop_front();
    return event;
  }
  return {std::exchange(mustReportTruncation_, false) ? Key::PasteTruncated : Key::None};
}

void TerminalInput::pause() {
  restoreTerminalSettings();
  std::signal(SIGTSTP, SIG_DFL);
  std::raise(SIGTSTP);
  isReceived[SIGCONT] = 1;  // redraws the page, even if no shell could stop the game
  handleSignals();
  disableBufferingAndEcho();
}

void TerminalInput::read() {
  ++framesSinceInput_;
  for (int readCount = 0; readCount < maxReads && hasInput(inputDescriptor_); ++readCount) {
    char buffer[4096];
    const ssize_t length = ::read(inputDescriptor_, buffer, sizeof buffer);
    if (length < 0 && errno == EINTR) continue;
    if (length <= 0) return void(hasInputEnded_ = true);
    framesSinceInput_ = 0;
    for (const char c : std::string_view(buffer, static_cast<size_t>(length))) handleCharacter(c);
    if (escapeSequence_ != "\033") continue;
    escapeSequence_.clear();  // Esc clears the typed line, or goes back if the line is empty
    if (std::exchange(partialInput_, "").empty()) events_.push_back({Key::Escape});
  }
  turnWheel();
  if (isDiscardingPaste_ && framesSinceInput_ >= framesAfterPaste) {
    ::tcflush(inputDescriptor_, TCIFLUSH);
    isDiscardingPaste_ = false;
  }
}

void TerminalInput::handleCharacter(char c) {
  constexpr char escape = '\033', backspace = '\b', erase = 127, eraseLine = 'U' - '@',
                 endOfInput = 'D' - '@', redraw = 'L' - '@';
  if (!escapeSequence_.empty()) return addToEscapeSequence(c);
  if (c == escape)
    escapeSequence_ = c;
  else if (c == '\n')
    addLine(std::exchange(partialInput_, {}));
  else if (c == '?' && partialInput_.empty() && originalSettings_ && !isWritingText)
    addLine("?");
  else if (c == '\t')
    addEvent({Key::Next});
  else if (c == ' ' && partialInput_.empty() && originalSettings_)
    addEvent({Key::Space});
  else if (c == erase || c == backspace)
    removeLastCharacter(partialInput_);
  else if (c == eraseLine)
    partialInput_.clear();
  else if (c == redraw)
    events_.push_back({Key::Redraw});
  else if (c == endOfInput && partialInput_.empty())
    hasInputEnded_ = true;
  else if (std::iscntrl(static_cast<unsigned char>(c)) == 0)
    partialInput_ += c;
}

void TerminalInput::addToEscapeSequence(char c) {
  const bool isOutsideSequence =
      std::iscntrl(static_cast<unsigned char>(c)) || (escapeSequence_.size() == 1 && c != '[' && c != 'O');
  if (isOutsideSequence) return escapeSequence_.clear(), handleCharacter(c);
  escapeSequence_ += c;
  const bool isSequenceStart = escapeSequence_.size() == 2 && (c == '[' || c == 'O');
  if (isSequenceStart || (escapeSequence_.size() > 2 && c < '@')) return;
  const std::string sequence = std::exchange(escapeSequence_, {}).substr(1);
  const auto* const keyCode = std::ranges::find(keyCodes, sequence, &KeyCode::sequence);
  if (keyCode != std::end(keyCodes)) return addEvent({keyCode->key});
  const InputEvent event = mouseEventFrom(sequence);
  if (event.isMouse()) return addEvent(event);
  if (event.key == Key::None) return;
  if (event.key != wheelDirection_) {
    turnWheel();
    wheel_ = {};
    wheelDirection_ = event.key;
  }
  ++newNotchCount_;
}

void TerminalInput::turnWheel() {
  const int notchCount = std::exchange(newNotchCount_, 0);
  const int pageCount = notchCount == 0 ? 0 : wheel_.turn(notchCount);
  for (int page = 0; page < pageCount; ++page) addEvent({wheelDirection_});
}

// The game takes one event per frame, but a moving mouse or a key that is held down can send more. While many events
// wait, the game ignores further keys, so that the page stops when the player stops. Enter and Space would then take
// something other than the player expects, so the game ignores them until no event is waiting.
void TerminalInput::addEvent(const InputEvent& event) {
  turnWheel();  // the player has turned the wheel before this event
  const bool isMoving = event.key == Key::MouseDrag && !events_.empty() && events_.back().key == event.key,
             takesSelection = event.key == Key::Line || event.key == Key::Space;
  if (isMoving) events_.pop_back();
  if (events_.empty()) hasIgnoredKey_ = false;
  const bool mustIgnoreKey = std::ssize(events_) >= maxQueuedEvents || (hasIgnoredKey_ && takesSelection);
  if (event.isMouse() || !mustIgnoreKey) return events_.push_back(event);
  hasIgnoredKey_ = true;
}

void TerminalInput::addLine(std::string line) {
  turnWheel();
  const Key last = events_.empty() ? Key::None : events_.back().key;
  const auto isEnter = [](const InputEvent& each) { return each.key == Key::Line && each.line.empty(); };
  const bool isHeldDown = line.empty() && events_.size() > 1 &&
                          std::ranges::all_of(events_.end() - 2, events_.end(), isEnter),
             onlySendsRedraw = line.empty() && last == Key::Redraw && !originalSettings_;
  if (isDiscardingPaste_ || isHeldDown || onlySendsRedraw) return;
  if (line.empty()) return addEvent({Key::Line});
  if (std::ranges::count(events_, Key::Line, &InputEvent::key) < maxQueuedEvents)
    return events_.push_back({Key::Line, std::move(line)});
  isDiscardingPaste_ = mustReportTruncation_ = true;
}

void TerminalInput::discardInput() {
  partialInput_.clear();
  events_.clear();
}

}  // namespace club::terminal
