// Plays the game by touching its buttons, like a player. Throws `StuckError` if the game doesn't continue.
//
//   Pilot pilot(client.host, [](const std::string& text) { ... });
//   pilot.tap("loginBtn");  // waits until the button can be touched
//   pilot.waitForScreen(Home.path);
#pragma once

#include <functional>
#include <stdexcept>
#include <string>

#include "host/Host.h"
#include "terminal/Layout.h"

namespace club::bots {

inline constexpr double frameTime = 1.0 / 32;  // in seconds; adds up without rounding

struct StuckError : std::runtime_error {
  using runtime_error::runtime_error;
};

std::string pageText(terminal::Page page);  // all sheets, without styles
void discardLog();                          // errors are still printed
void markTutorialFinished(const Value& progress);

class Pilot {
 public:
  Pilot(Host& host, std::function<void(const std::string&)> say) : host_(host), say_(std::move(say)) {}

  void wait(double seconds);
  void tap(const std::string& name);  // `name` can include parents, as in "crests/0"
  std::shared_ptr<View> touchableView(const std::string& name);
  void write(const std::string& name, const std::string& text);
  void waitForScreen(const std::string& screen);
  void logIn();
  // Plays through tutorials and matches until `name` can be touched. Returns false after `maxSeconds`.
  bool playUntilTouchable(const std::string& name, double maxSeconds);
  void finishMatchOrDrill();
  void closeDialogs();
  void playMatch();
  void playDrill();

 private:
  Host& host_;
  std::function<void(const std::string&)> say_;
  size_t triedAnswerCount_ = 0;

  void waitFor(const std::string& description, const std::function<bool()>& isMet);
  bool playUntil(const std::function<bool()>& isOver, double maxSeconds);
  void playUntil(const std::function<bool()>& isOver);
  void makeMatchDecision();
  void touch(const terminal::Choice& choice);
  void report(const std::string& action);
};

}  // namespace club::bots
