// Plays the regular time of very many matches and writes a log file that counts those that fail.
//   soak-test [RUNS [SEED]]         100000 matches of the two invented clubs; with a seed the same ones again
//   soak-test RUNS SEED varied      of every formation, tactics, skill, weather and change of line-up
#include <cstdio>
#include <string_view>

#include "emulator/MatchSetup.h"
#include "emulator/harness/Console.h"
#include "emulator/harness/OutputFile.h"
#include "emulator/harness/Runs.h"
#include "emulator/harness/VariedMatch.h"

using namespace emulator;

namespace {

constexpr int usualRuns = 100'000, steps = 1800, largestSeed = 2147483647;

// What went wrong; empty when nothing did.
std::string runTest(const Initializer& initializer) {
  try {
    const auto match = makeMatch(initializer);
    for (int step = 0; step < steps && match->state != MatchState::GameOver; ++step) {
      playFrame(*match, initializer);
      const int faults = match->faults + match->looseBallRescues;
      if (faults > 0) return "something that can't be, in frame " + std::to_string(match->frameCount);
    }
    return {};
  } catch (const std::exception& error) {
    return error.what();
  }
}

}  // namespace

int main(int argc, char** argv) {
  const int runs = int(numberAt(argc, argv, 1, usualRuns));
  Rng rng(std::uint64_t(numberAt(argc, argv, 2, std::time(nullptr))));
  const auto initializerOf =
      argc > 3 && argv[3] == std::string_view("varied") ? variedInitializer : sampleInitializer;
  std::vector<int> seeds(std::size_t(std::max(runs, 0)));
  for (int& seed : seeds) seed = rng.integer(1, largestSeed);

  OutputFile log("../output");
  log.write("CoreGame Version: %s", coreGameVer);
  int failures = 0;
  runAll(
      runs, [&](int i) { return runTest(initializerOf(seeds[std::size_t(i)])); },
      [&](int i, const std::string& error) {
        const int seed = seeds[std::size_t(i)];
        std::printf("runTest: steps: %d, seed: %d\n", steps, seed);
        log.write("%s\nrunTest: %d , steps:%d, seed: %d\n%s", ruler, i + 1, steps, seed,
                  error.empty() ? "ok" : error.c_str());
        failures += !error.empty();
        log.writeFailures(failures, i + 1);
      });
  std::printf("fail count = %d\n", failures);
  return failures > 0;
}
