// Plays the regular time of very many matches and writes a log file that counts those that fail.
//   soak-test [RUNS [SEED]]         100000 matches of the two invented clubs; with a seed the same ones again
//   soak-test RUNS SEED varied      whole matches of every kind, with a manager who meddles all the time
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
constexpr int mostSteps = 20'000;  // the longest shoot-out has some 8000

void checkFaults(const Match& match) {
  if (match.faults + match.looseBallRescues == 0) return;
  throw std::runtime_error("something that can't be, in frame " + std::to_string(match.frameCount));
}

void playRegularTime(std::int64_t seed) {
  const auto match = makeMatch(sampleInitializer(seed));
  for (int step = 0; step < steps && match->state != MatchState::GameOver; ++step) {
    nextKeyFrame(*match);
    checkFaults(*match);
  }
}

void playVariedMatch(std::int64_t seed) {
  const auto match = makeMatch(variedInitializer(seed));
  RestlessManager manager(seed);
  while (match->state != MatchState::GameOver) {
    applyOperation(*match, manager.nextOperation(*match));
    nextKeyFrame(*match);
    checkFaults(*match);
    if (match->frameCount > mostSteps) throw std::runtime_error("the match never ends");
  }
}

// What went wrong; empty when nothing did.
std::string runTest(void (*play)(std::int64_t seed), std::int64_t seed) {
  try {
    play(seed);
    return {};
  } catch (const std::exception& error) {
    return error.what();
  }
}

}  // namespace

int main(int argc, char** argv) {
  const int runs = int(numberAt(argc, argv, 1, usualRuns));
  Rng rng(std::uint64_t(numberAt(argc, argv, 2, std::time(nullptr))));
  const auto play = argc > 3 && argv[3] == std::string_view("varied") ? playVariedMatch : playRegularTime;
  std::vector<int> seeds(std::size_t(std::max(runs, 0)));
  for (int& seed : seeds) seed = rng.integer(1, largestSeed);

  OutputFile log("../output");
  log.write("CoreGame Version: %s", coreGameVer);
  int failures = 0;
  runAll(
      runs, [&](int i) { return runTest(play, seeds[std::size_t(i)]); },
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
