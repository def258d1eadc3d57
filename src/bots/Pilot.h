// Plays the client as a player would, and only what he could touch, on a clock of its own that runs as fast
// as the machine allows. It tells what it sees and does, and throws where it gets stuck.
//
//   Pilot pilot(client.host, [](const std::string& told) { ... });
//   pilot.tap("loginBtn");       // as soon as it can be touched
//   pilot.arrives(Home.path);
#pragma once

#include <functional>
#include <stdexcept>
#include <string>

#include "host/Host.h"
#include "terminal/Layout.h"

namespace club::terminal {

struct Stuck : std::runtime_error {
  using runtime_error::runtime_error;
};

class Pilot {
 public:
  Pilot(Host& host, std::function<void(const std::string&)> say) : host_(host), say_(std::move(say)) {}

  void wait(double seconds);
  void tap(const std::string& name);  // of an object, or its place in a list: "crests/0"
  void write(const std::string& name, const std::string& text);
  void waitForScreen(const std::string& screen);
  void logIn();  // from the login to the home
  // Goes along with what comes first, such as the tutorial. False if it doesn't come in so many seconds.
  bool reaches(const std::string& name, double atMost);
  void finishPlay();    // of the match or drill that he is in, if any
  void closeDialogs();  // all that lies over the screen
  void playMatch();     // from its first scene until the player has left it
  void playDrill();     // of the training base, and back there

 private:
  Host& host_;
  std::function<void(const std::string&)> say_;
  size_t turnCount_ = 0;

  void waitFor(const std::string& what, const std::function<bool()>& isThere);
  std::shared_ptr<View> touchable(const std::string& name);
  bool playUntil(const std::function<bool()>& isOver, double atMost);
  void playUntil(const std::function<bool()>& isOver);
  void makeMatchDecision();
  void touch(const Choice& choice);
  void report(const std::string& done);
};

}  // namespace club::terminal
