// A finger that taps twice. The first half of the tap is meant, the second one hits whatever has come up by then: the
// same button once more, or anything that wasn't there before. It may neither cost nor decide anything.
//
//   DoubleTaps taps(40, PROJECT_DIR);
//   for (const std::string& screen : allScreens()) taps.tryAll(screen);
//   taps.found();  // "btnQuit, and 0.19 s later btnComfirm: guild/quit"
#pragma once

#include <set>
#include <string>

#include "bots/Explorer.h"

namespace club::terminal {

class DoubleTaps {
 public:
  DoubleTaps(int level, const std::string& content);
  void tryAll(const std::string& screen, int depth = 1);  // so many touches lead away from it
  std::set<std::string> found() { return explorer_.noted("found"); }
  std::set<std::string> broken() { return explorer_.noted("broken"); }

 private:
  using Words = std::set<std::string>;

  Explorer explorer_;

  void touch(const Choice& first, const std::string& way, int deeper);
  Words outcome();  // of what has been touched
  void tapAgain(const Choice& second, const Words& alone, const std::string& what);
};

}  // namespace club::terminal
