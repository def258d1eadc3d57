#include "terminal/Keyboard.h"

#include <poll.h>
#include <termios.h>
#include <unistd.h>

#include <array>
#include <cctype>
#include <cerrno>
#include <csignal>
#include <utility>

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

// Arrows and the like write signs that nobody sees, such as ESC [ A.
std::string seen(std::string_view typed) {
  std::string text;
  for (size_t i = 0; i < typed.size(); ++i) {
    const bool isKey = typed.substr(i).starts_with("\033[") || typed.substr(i).starts_with("\033O");
    if (isKey)
      for (i += 2; i < typed.size() && typed[i] < '@';) ++i;
    else if (typed[i] == '\t' || std::iscntrl(static_cast<unsigned char>(typed[i])) == 0)
      text += typed[i];
  }
  return text;
}

}  // namespace

Keyboard::Keyboard(int input) : input_(input) { listen(); }

// What nobody has obeyed is not meant for the shell.
Keyboard::~Keyboard() {
  ::tcflush(input_, TCIFLUSH);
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
  if (!lines_.empty()) {
    Typed typed{Key::Line, std::move(lines_.front())};
    lines_.pop_front();
    return typed;
  }
  return {std::exchange(isUntold_, false) ? Key::TooMuch : Key::None};
}

// As the shell expects it: the signal itself stops the game, unless nobody could wake it.
void Keyboard::pause() {
  std::signal(SIGTSTP, SIG_DFL);
  std::raise(SIGTSTP);
  listen();
}

void Keyboard::read() {
  ++quietFor_;
  for (int reads = 0; reads < mostReads && waits(input_); ++reads) {
    char typed[4096];  // as long as a terminal lets a line be
    const ssize_t length = ::read(input_, typed, sizeof typed);
    if (length < 0 && errno == EINTR) continue;
    if (length <= 0) return void(hasEnded_ = true);
    quietFor_ = 0;
    take({typed, static_cast<size_t>(length)});
  }
  if (isTooMuch_ && quietFor_ >= pasteIsOver) {
    ::tcflush(input_, TCIFLUSH);  // the last line may have no end
    isTooMuch_ = false;
  }
}

void Keyboard::take(std::string_view typed) {
  for (size_t end; (end = typed.find('\n')) != typed.npos; typed.remove_prefix(end + 1)) {
    begun_ += typed.substr(0, end);
    takeLine(seen(std::exchange(begun_, {})));
  }
  begun_ += typed;
}

// Enter that is held down comes faster than the frames: one is enough for each.
void Keyboard::takeLine(std::string line) {
  const bool isHeldDown = line.empty() && !lines_.empty() && lines_.back().empty();
  if (isTooMuch_ || isHeldDown) return;
  if (lines_.size() < mostLines) return lines_.push_back(std::move(line));
  isTooMuch_ = isUntold_ = true;
}

void Keyboard::forget() {
  begun_.clear();
  lines_.clear();
}

}  // namespace club::terminal
