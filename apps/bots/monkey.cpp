// Plays the game at random for STEPS steps, or until a check fails.
//
//   usage: monkey SEED STEPS [fuzzed]     fuzzed: some replies arrive damaged
#include "bots/Monkey.h"

#include <cstdint>
#include <exception>
#include <iostream>
#include <string_view>

#include "emulator/harness/Console.h"
#include "trial/TemporaryFolder.h"

int main(int argc, char** argv) {
  const bool isFuzzed = argc == 4 && std::string_view(argv[3]) == "fuzzed";
  if (argc != 3 && !isFuzzed) {
    std::cerr << "usage: monkey SEED STEPS [fuzzed]\n";
    return 2;
  }
  const auto seed = emulator::numberArgument<std::uint64_t>(argc, argv, 1, 1);
  const int steps = emulator::numberArgument<int>(argc, argv, 2, 1, 1);
  if (!std::freopen("/dev/null", "w", stdout)) return 1;  // discards the client's log, except errors
  const club::TemporaryFolder folder;
  std::cerr << "steps: " << folder.path << "/steps.txt\n";
  try {
    using club::terminal::ReplyFuzzing;
    club::terminal::Monkey monkey(seed, folder.path, PROJECT_DIR,
                                  isFuzzed ? ReplyFuzzing::On : ReplyFuzzing::Off);
    for (int step = 0; step < steps; ++step) monkey.step();
    for (const std::string& screen : monkey.unopenedScreens())
      std::cerr << "never opened: " << screen << '\n';
  } catch (const std::exception& fault) {
    std::cerr << fault.what() << '\n';
    return 1;
  }
}
