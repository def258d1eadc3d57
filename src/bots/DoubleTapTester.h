// Double-taps everything. The player means only the first tap, so the second one must not cost or decide
// anything, even if it hits a button that has just appeared.
//
//     DoubleTapTester taps(40, PROJECT_DIR);
//     for (const std::string& screen : screenPathsOutsideMatches()) taps.testScreen(screen);
//     taps.found();  // "btnQuit, and 0.19 s later btnComfirm: guild/quit"
#pragma once

#include <set>
#include <string>

#include "bots/Explorer.h"

namespace club::terminal {

class DoubleTapTester {
 public:
  DoubleTapTester(int level, const std::string& contentFolder);
  // With a `depth` of 2, also tests the choices that appear after each tap
  void testScreen(const std::string& screen, int depth = 1);
  std::set<std::string> found() { return explorer_.noted("found"); }
  std::set<std::string> broken() { return explorer_.noted("broken"); }

 private:
  using Words = std::set<std::string>;

  Explorer explorer_;

  void touch(const Choice& first, const std::string& path, int depth);
  Words outcome();
  void tapAgain(const Choice& second, const Words& firstTapChanges, const std::string& taps);
};

}  // namespace club::terminal
