// Checks that accidental second taps don't change the club, even if they hit a button that has just appeared.
//
//     DoubleTapTester taps(40, PROJECT_DIR);
//     for (const std::string& screen : screenPathsOutsideMatches()) taps.testScreen(screen);
//     taps.problems();  // "...: btnQuit, and 0.1875 s later btnComfirm: guild/quit"
#pragma once

#include <set>
#include <string>

#include "bots/Explorer.h"

namespace club::bots {

class DoubleTapTester {
 public:
  DoubleTapTester(int level, const std::string& contentFolder);
  // A `depth` of 2 also double-taps the buttons that appear after a tap.
  void testScreen(const std::string& screen, int depth = 1);
  std::set<std::string> problems() { return explorer_.notes("found"); }
  std::set<std::string> crashes() { return explorer_.notes("broken"); }

 private:
  using Changes = std::set<std::string>;

  Explorer explorer_;

  void touch(const terminal::Choice& first, const std::string& path, int depth);
  Changes changesWithoutSecondTap();
  void testSecondTap(const terminal::Choice& second, const Changes& firstTapChanges, const std::string& taps);
};

}  // namespace club::bots
