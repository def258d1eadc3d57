// Plays one match and prints its figures:
//   single-match               two invented clubs, seed 40
//   single-match 42            the same with another seed
//   single-match record.json   a stored record, with the operations that were played
#include <charconv>
#include <cstdio>
#include <ctime>
#include <exception>
#include <fstream>
#include <iterator>
#include <string>
#include <string_view>

#include "emulator/Match.h"
#include "emulator/MatchClock.h"
#include "emulator/MatchOperations.h"
#include "emulator/MatchSetup.h"
#include "emulator/TeamSkills.h"

using namespace emulator;

namespace {

constexpr std::int64_t defaultSeed = 40;

Initializer readInitializer(std::string_view argument) {
  std::int64_t seed = 0;
  const auto [end, error] = std::from_chars(argument.begin(), argument.end(), seed);
  if (error == std::errc() && end == argument.end()) return sampleInitializer(seed);

  std::ifstream file{std::string(argument)};
  if (!file) throw std::runtime_error("can't read " + std::string(argument));
  return parseInitializer(std::string(std::istreambuf_iterator<char>(file), {}));
}

void printFigures(const Match& match) {
  const Team &player = match.playerTeam, &opponent = match.opponentTeam;
  const auto line = [](const char* label, int a, int b, const char* unit = "") {
    std::printf("%-28s%d%s : %d%s\n", label, a, unit, b, unit);
  };
  const auto figure = [&](const char* label, int TeamStatistics::* value) {
    line(label, player.stats.*value, opponent.stats.*value);
  };
  std::printf("%-28s%s : %s\n", "playerTeam : opponentTeam", player.name.c_str(), opponent.name.c_str());
  line("score", player.score, opponent.score);
  line("shootOutScore", player.shootOutScore, opponent.shootOutScore);
  figure("shootTimes", &TeamStatistics::shootTimes);
  figure("shootOnGoalTimes", &TeamStatistics::shootOnGoalTimes);
  figure("dribbleTimes", &TeamStatistics::dribbleTimes);
  figure("mayBeStolenDribbleTimes", &TeamStatistics::mayBeStolenDribbleTimes);
  figure("stealTimes", &TeamStatistics::stealTimes);
  figure("foulTimes", &TeamStatistics::foulTimes);
  figure("passTimes", &TeamStatistics::passTimes);
  figure("highPassTimes", &TeamStatistics::highPassTimes);
  figure("mayBeInterceptedPassTimes", &TeamStatistics::mayBeInterceptedPassTimes);
  figure("interceptTimes", &TeamStatistics::interceptTimes);
  figure("cornerTimes", &TeamStatistics::cornerTimes);
  figure("offsideTimes", &TeamStatistics::offsideTimes);
  line("possession", getPossession(player), getPossession(opponent), "%");
  line("passing", getPassing(player), getPassing(opponent), "%");
  for (const Team* team : {&player, &opponent}) {
    for (const GoalEvent& goal : team->event) {
      std::printf("%3d'  %s (%s)\n", goal.time, goal.striker->name.c_str(), team->name.c_str());
    }
  }
}

void play(const Initializer& initializer) {
  const std::clock_t start = std::clock();
  const auto match = makeMatch(initializer);
  while (match->state != MatchState::GameOver) {
    const auto operation = initializer.ops.find(match->frameCount);
    if (operation != initializer.ops.end()) applyOperation(*match, operation->second);
    nextKeyFrame(*match);
  }
  const double duration = static_cast<double>(std::clock() - start) / CLOCKS_PER_SEC;
  printFigures(*match);
  std::printf("Frames: %d, faults: %d, total time: %.3fs\n", match->frameCount,
              match->faults + match->looseBallRescues, duration);
}

}  // namespace

int main(int argc, char** argv) {
  try {
    play(argc > 1 ? readInitializer(argv[1]) : sampleInitializer(defaultSeed));
  } catch (const std::exception& error) {
    std::fprintf(stderr, "single-match: %s\n", error.what());
    return 1;
  }
}
