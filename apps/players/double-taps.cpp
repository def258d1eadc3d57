// Taps twice on everything that all pages offer, and ends with 1 if the second half of a tap costs or decides
// something. DEEP is how many touches lead away from each page: 1 takes a minute, 2 takes many.
//
// usage: double-taps LEVEL [DEEP [SCREEN]]
#include <cstdlib>
#include <exception>
#include <iostream>

#include "players/AllScreens.h"
#include "players/DoubleTaps.h"

int main(int argc, char** argv) {
  if (argc < 2) {
    std::cerr << "usage: double-taps LEVEL [DEEP [SCREEN]]\n";
    return 2;
  }
  if (!std::freopen("/dev/null", "w", stdout)) return 1;  // the log; what it finds is told below
  try {
    club::terminal::DoubleTaps taps(std::atoi(argv[1]), PROJECT_DIR);
    for (const std::string& screen : argc > 3 ? std::set<std::string>{argv[3]} : club::allScreens())
      taps.tryAll(screen, argc > 2 ? std::atoi(argv[2]) : 1);
    for (const std::string& fault : taps.found()) std::cerr << fault << '\n';
    for (const std::string& fault : taps.broken()) std::cerr << "ended there: " << fault << '\n';
    return taps.found().empty() && taps.broken().empty() ? 0 : 1;
  } catch (const std::exception& fault) {
    std::cerr << fault.what() << '\n';
    return 1;
  }
}
