// Plays many matches and logs failures. The same SEED gives the same matches.
//   soak-test [RUNS [SEED]]      100000 matches by default
//   soak-test RUNS SEED varied   matches with random settings
#include <cstdio>
#include <string_view>

#include "emulator/Initializer.h"
#include "emulator/Version.h"
#include "emulator/harness/Console.h"
#include "emulator/harness/LogFile.h"
#include "emulator/harness/Runs.h"
#include "emulator/harness/VariedMatch.h"
#include "emulator/match/MatchSetup.h"

using namespace emulator;

namespace {

constexpr int usualRuns = 100'000, largestSeed = 2147483647;

void checkFaults(const Match& match) {
  if (match.errorCount + match.looseBallRescueCount == 0) return;
  throw std::runtime_error("an impossible situation in frame " + std::to_string(match.frameCount));
}

void playRegularTime(std::int64_t seed, int steps) {
  const auto match = makeMatch(exampleInitializer(seed));
  for (int step = 0; step < steps && match->state != MatchState::GameOver; ++step) {
    nextKeyFrame(*match);
    checkFaults(*match);
  }
}

void playVariedMatch(std::int64_t seed, int steps) {
  const auto match = makeMatch(randomInitializer(seed));
  MatchBot manager(seed);
  while (match->state != MatchState::GameOver) {
    applyOperation(*match, manager.nextOperation(*match));
    nextKeyFrame(*match);
    checkFaults(*match);
    if (match->frameCount == steps) throw std::runtime_error("the match never ends");
  }
}

struct Kind {
  int steps;
  void (*play)(std::int64_t seed, int steps);
};
constexpr Kind regularTime{1800, playRegularTime}, varied{maxFrames, playVariedMatch};

}  // namespace

int main(int argc, char** argv) {
  const bool isVaried = argc > 3 && argv[3] == std::string_view("varied");
  if (argc > 3 && !isVaried) {
    std::fprintf(stderr, "usage: soak-test [RUNS [SEED [varied]]]\n");
    return 2;
  }
  const int runs = matchCountArgument(argc, argv, usualRuns);
  const std::vector<int> seeds =
      randomSeeds(runs, numberArgument(argc, argv, 2, std::time(nullptr)), largestSeed);
  const Kind kind = isVaried ? varied : regularTime;

  LogFile log("../output");
  log.write("CoreGame Version: %d", coreGameVer);
  int failures = 0;
  runInParallel(
      runs, [&](int i) { return runAndReturnError([&] { kind.play(seeds[std::size_t(i)], kind.steps); }); },
      [&](int i, const std::string& error) {
        const int seed = seeds[std::size_t(i)];
        std::printf("runTest: steps: %d, seed: %d\n", kind.steps, seed);
        log.write("%s\nrunTest: %d , steps:%d, seed: %d\n%s", ruler, i + 1, kind.steps, seed,
                  error.empty() ? "ok" : error.c_str());
        failures += !error.empty();
        log.writeFailureRate(failures, i + 1);
      });
  std::printf("fail count = %d\n", failures);
  return failures > 0;
}
