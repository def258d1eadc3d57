#include "terminal/Keyboard.h"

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

#include "libs/Text.h"
#include "terminal/Looks.h"

namespace club::terminal {
namespace {

constexpr size_t mostLines = 10;   // that come at once
constexpr int pasteIsOver = 10;    // frames without anything new
constexpr int mostReads = 10'000;  // a frame, each of a line

// Signals can come at any time, so all that they do is to leave word.
constexpr std::array signals{SIGINT, SIGTSTP, SIGCONT, SIGTERM, SIGHUP};
volatile std::sig_atomic_t hasCome[NSIG] = {};

void listen() {
  for (const int each : signals)
    std::signal(each, [](int signal) {
      hasCome[signal] = 1;
      // Told again it ends at once: its terminal may take nothing any more, and hold it up.
      if (signal == SIGTERM || signal == SIGHUP) std::signal(signal, SIG_DFL);
    });
}

bool came(int signal) {
  const bool is = hasCome[signal] != 0;
  hasCome[signal] = 0;
  return is;
}

// Where another program has the terminal: there it would draw over the shell.
bool isInBackground(int input) {
  const pid_t inFront = ::tcgetpgrp(input);
  return inFront > 0 && inFront != ::getpgrp();
}

bool waits(int input) {
  pollfd file{input, POLLIN, 0};
  return ::poll(&file, 1, 0) > 0;
}

struct Code {
  std::string_view sign;
  Keyboard::Key key;
};
constexpr Code codes[] = {
    {"[A", Keyboard::Key::Up},      {"[B", Keyboard::Key::Down},     {"[C", Keyboard::Key::Right},
    {"[D", Keyboard::Key::Left},    {"OA", Keyboard::Key::Up},       {"OB", Keyboard::Key::Down},
    {"OC", Keyboard::Key::Right},   {"OD", Keyboard::Key::Left},     {"[Z", Keyboard::Key::Previous},
    {"[5~", Keyboard::Key::PageUp}, {"[6~", Keyboard::Key::PageDown}};

// "[<0;12;7M": its button, column and row, and M while it's down
Keyboard::Typed mouseIn(const std::string& sign) {
  int button = 0;
  size_t column = 0, row = 0;
  char state = 0;
  constexpr int moves = 32, wheelUp = 64, wheelDown = 65;
  if (std::sscanf(sign.c_str(), "[<%d;%zu;%zu%c", &button, &column, &row, &state) != 4) return {};
  if (button == wheelUp || button == wheelDown)
    return {button == wheelUp ? Keyboard::Key::PageUp : Keyboard::Key::PageDown};
  if (button != 0 && button != moves) return {};
  using Key = Keyboard::Key;
  return {button == moves ? Key::Drag : state == 'M' ? Key::Press : Key::Release, "", {row - 1, column - 1}};
}

}  // namespace

Keyboard::Keyboard(int input) : input_(input) {
  listen();
  takeKeys();
}

// A terminal gives lines unless it's told to give each key. It still makes signals of Ctrl-C and Ctrl-Z.
void Keyboard::takeKeys() {
  termios keys{};
  if (!ink.movesCursor || ::tcgetattr(input_, &keys) != 0) return;
  before_ = keys;
  keys.c_lflag &= ~static_cast<tcflag_t>(ICANON | ECHO);
  ::tcsetattr(input_, TCSANOW, &keys);
}

void Keyboard::leaveKeys() const {
  if (before_) ::tcsetattr(input_, TCSANOW, &*before_);
}

// What nobody has obeyed is not meant for the shell.
Keyboard::~Keyboard() {
  ::tcflush(input_, TCIFLUSH);
  leaveKeys();
  for (const int each : signals) std::signal(each, SIG_DFL);
}

Keyboard::Typed Keyboard::next() {
  if (isInBackground(input_)) pause();
  read();
  if (came(SIGTERM) || came(SIGHUP)) return {Key::End};
  if (came(SIGINT) || std::exchange(hasEnded_, false)) {
    forget();
    return {Key::Leave};
  }
  if (came(SIGTSTP)) return {Key::Pause};
  if (came(SIGCONT)) return {Key::Back};
  if (!typed_.empty()) {
    Typed typed = std::move(typed_.front());
    typed_.pop_front();
    return typed;
  }
  return {std::exchange(isUntold_, false) ? Key::TooMuch : Key::None};
}

// As the shell expects it: the signal itself stops the game, unless nobody could wake it.
void Keyboard::pause() {
  leaveKeys();
  std::signal(SIGTSTP, SIG_DFL);
  std::raise(SIGTSTP);
  listen();
  takeKeys();
}

void Keyboard::read() {
  ++quietFor_;
  for (int reads = 0; reads < mostReads && waits(input_); ++reads) {
    char typed[4096];  // as long as a terminal lets a line be
    const ssize_t length = ::read(input_, typed, sizeof typed);
    if (length < 0 && errno == EINTR) continue;
    if (length <= 0) return void(hasEnded_ = true);
    quietFor_ = 0;
    for (const char c : std::string_view(typed, static_cast<size_t>(length))) take(c);
    if (sign_ != "\033") continue;
    sign_.clear();  // the key itself, which first takes back what he types
    if (std::exchange(begun_, "").empty()) typed_.push_back({Key::Escape});
  }
  if (isTooMuch_ && quietFor_ >= pasteIsOver) {
    ::tcflush(input_, TCIFLUSH);  // the last line may have no end
    isTooMuch_ = false;
  }
}

void Keyboard::take(char c) {
  constexpr char escape = '\033', backspace = '\b', erase = 127, eraseLine = 'U' - '@', end = 'D' - '@';
  if (!sign_.empty()) return takeSign(c);
  if (c == escape)
    sign_ = c;
  else if (c == '\n')
    takeLine(std::exchange(begun_, {}));
  else if (c == '\t')
    typed_.push_back({Key::Next});
  else if (c == erase || c == backspace)
    begun_.resize(begun_.size() - std::min(begun_.size(), splitCharacter(begun_).empty()
                                                              ? 0
                                                              : splitCharacter(begun_).back().size()));
  else if (c == eraseLine)
    begun_.clear();
  else if (c == end && begun_.empty())
    hasEnded_ = true;
  else if (std::iscntrl(static_cast<unsigned char>(c)) == 0)
    begun_ += c;
}

// Arrows and the like are several signs, such as ESC [ A.
void Keyboard::takeSign(char c) {
  const bool isNone =
      std::iscntrl(static_cast<unsigned char>(c)) || (sign_.size() == 1 && c != '[' && c != 'O');
  if (isNone) return sign_.clear(), take(c);  // the key itself, or one that was cut off
  sign_ += c;
  const bool isBegun = sign_.size() == 2 && (c == '[' || c == 'O');
  if (isBegun || (sign_.size() > 2 && c < '@')) return;
  const std::string sign = std::exchange(sign_, {}).substr(1);
  const auto* const code = std::ranges::find(codes, sign, &Code::sign);
  const Typed typed = code != std::end(codes) ? Typed{code->key} : mouseIn(sign);
  if (typed.key != Key::None) typed_.push_back(typed);
}

// Enter that is held down comes faster than the frames: one is enough for each.
void Keyboard::takeLine(std::string line) {
  const bool isHeldDown =
      line.empty() && !typed_.empty() && typed_.back().key == Key::Line && typed_.back().line.empty();
  if (isTooMuch_ || isHeldDown) return;
  if (typed_.size() < mostLines) return typed_.push_back({Key::Line, std::move(line)});
  isTooMuch_ = isUntold_ = true;
}

void Keyboard::forget() {
  begun_.clear();
  typed_.clear();
}

}  // namespace club::terminal
