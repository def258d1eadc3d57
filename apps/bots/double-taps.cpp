// Double-taps every button on every screen, or only on SCREEN. Exits with 1 if a second tap spends or decides
// anything, or if the game crashes.
//
// DEPTH 1 (the default) takes a minute. DEPTH 2 also tests the buttons that appear after each tap, which
// takes many minutes.
//
//   usage: double-taps LEVEL [DEPTH [SCREEN]]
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
            deep = emulator::numberArgument<int>(argc, argv, 2, 1, 1);
  if (!std::freopen("/dev/null", "w", stdout)) return 1;  // discards the client's log
  try {
    club::terminal::DoubleTapTester taps(level, PROJECT_DIR);
    const std::set<std::string> all = club::screenPathsOutsideMatches();
    if (argc > 3 && !all.contains(argv[3]))
      throw std::runtime_error(std::string("no such screen: ") + argv[3]);
    for (const std::string& screen : argc > 3 ? std::set<std::string>{argv[3]} : all)
      taps.testScreen(screen, deep);
    for (const std::string& fault : taps.found()) std::cerr << fault << '\n';
    for (const std::string& fault : taps.broken()) std::cerr << "ended there: " << fault << '\n';
    return taps.found().empty() && taps.broken().empty() ? 0 : 1;
  } catch (const std::exception& fault) {
    std::cerr << fault.what() << '\n';
    return 1;
  }
}
