// Double-taps the game's buttons, and reports second taps that change the club.
//
//   usage: double-taps LEVEL [DEPTH [SCREEN]]
//
// DEPTH 2 also double-taps the buttons that appear after a tap. This takes many minutes.
#include <exception>
#include <iostream>
#include <stdexcept>

#include "bots/AllScreens.h"
#include "bots/DoubleTapTester.h"
#include "emulator/harness/Console.h"

int main(int argc, char** argv) {
  if (argc < 2) {
    std::cerr << "usage: double-taps LEVEL [DEPTH [SCREEN]]\n";
    return 2;
  }
  const int level = emulator::numberArgument<int>(argc, argv, 1, 1, 1),
            depth = emulator::numberArgument<int>(argc, argv, 2, 1, 1);
  club::bots::discardLog();
  try {
    club::bots::DoubleTapTester taps(level, PROJECT_DIR);
    const std::set<std::string> all = club::screenPathsOutsideMatches();
    if (argc > 3 && !all.contains(argv[3]))
      throw std::runtime_error(std::string("no such screen: ") + argv[3]);
    for (const std::string& screen : argc > 3 ? std::set<std::string>{argv[3]} : all)
      taps.testScreen(screen, depth);
    for (const std::string& fault : taps.problems()) std::cerr << fault << '\n';
    for (const std::string& fault : taps.crashes()) std::cerr << "crashed: " << fault << '\n';
    return taps.problems().empty() && taps.crashes().empty() ? 0 : 1;
  } catch (const std::exception& fault) {
    std::cerr << fault.what() << '\n';
    return 1;
  }
}
