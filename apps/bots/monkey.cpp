// Plays the game at random for STEPS steps, or until a check fails.
//
//   usage: monkey SEED STEPS [GAMES | fuzzed]
//
// Plays GAMES games with the seeds SEED, SEED + 1 and so on. With `fuzzed`, some replies arrive damaged.
#include "bots/Monkey.h"

#include <cstdint>
#include <exception>
#include <iostream>
#include <string_view>

#include "bots/Pilot.h"
#include "emulator/harness/Console.h"
#include "trial/TemporaryFolder.h"

namespace {

using club::bots::Monkey, club::bots::ReplyFuzzing;

// Returns false if a check has failed.
bool play(std::uint64_t seed, int steps, ReplyFuzzing fuzzing, bool listsUnopenedScreens) {
  const club::TemporaryFolder folder;
  std::cerr << "seed " << seed << ": steps in " << folder.path << "/steps.txt\n";
  try {
    Monkey monkey(seed, folder.path, PROJECT_DIR, fuzzing);
    for (int step = 0; step < steps; ++step) monkey.step();
    if (listsUnopenedScreens)
      for (const std::string& screen : monkey.unopenedScreens())
        std::cerr << "never opened: " << screen << '\n';
    return true;
  } catch (const std::exception& fault) {
    std::cerr << "seed " << seed << ": " << fault.what() << '\n';
    return false;
  }
}

}  // namespace

int main(int argc, char** argv) {
  if (argc < 3 || argc > 4) {
    std::cerr << "usage: monkey SEED STEPS [GAMES | fuzzed]\n";
    return 2;
  }
  const bool isFuzzed = argc == 4 && std::string_view(argv[3]) == "fuzzed";
  const auto firstSeed = emulator::numberArgument<std::uint64_t>(argc, argv, 1, 1);
  const int steps = emulator::numberArgument<int>(argc, argv, 2, 1, 1),
            games = isFuzzed ? 1 : emulator::numberArgument<int>(argc, argv, 3, 1, 1);
  club::bots::discardLog();
  bool isPassed = true;
  for (int game = 0; game < games; ++game)
    isPassed &= play(firstSeed + static_cast<std::uint64_t>(game), steps,
                     isFuzzed ? ReplyFuzzing::On : ReplyFuzzing::Off, games == 1);
  return isPassed ? 0 : 1;
}
