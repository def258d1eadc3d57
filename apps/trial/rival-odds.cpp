// Measures how many points per match a club gets in each game mode.
//
//   rival-odds [CLUBS [LEVEL...]]   by default 24 clubs at each of the levels 8 10 20 30 40 50 60
#include <cmath>
#include <cstdio>
#include <exception>
#include <vector>

#include "emulator/Initializer.h"
#include "emulator/harness/Console.h"
#include "emulator/harness/Runs.h"
#include "emulator/match/MatchSetup.h"
#include "trial/FixedStartDate.h"
#include "trial/Matches.h"
#include "trial/Rivals.h"
#include "trial/TemporaryFolder.h"

using namespace club;

namespace {

constexpr int matches = 40;
constexpr int firstSeed = 1001;  // the opponents' clubs have lower seeds

struct Rivalry {
  std::vector<emulator::Initializer> matches;
  double power = 0;
  double points = 0;
};

Rivalry rivalryOf(const std::vector<Value>& offered) {
  Rivalry rivalry;
  double sum = 0;
  for (const Value& match : offered) {
    rivalry.matches.push_back(emulator::parseInitializer(toJson(match)));
    sum += std::log(totalPowerOf(match["opponent"]) / totalPowerOf(match["player"]));
  }
  rivalry.power = std::exp(sum / static_cast<double>(offered.size()));
  return rivalry;
}

int pointsIn(emulator::Initializer record, int seed) {
  record.baseInfo.randSeed = seed;
  const auto match = emulator::makeMatch(record);
  while (match->state != emulator::MatchState::GameOver) emulator::nextKeyFrame(*match);
  const int lead = match->playerTeam.score - match->opponentTeam.score;
  return lead > 0 ? 3 : lead == 0 ? 1 : 0;
}

void playAll(std::vector<Rivalry>& rivalries) {
  const auto rivalryIn = [&](int game) -> Rivalry& { return rivalries[static_cast<size_t>(game / matches)]; };
  emulator::runInParallel(
      static_cast<int>(rivalries.size()) * matches,
      [&](int game) {
        const auto& all = rivalryIn(game).matches;
        const auto turn = static_cast<size_t>(game % matches), turns = static_cast<size_t>(matches);
        return pointsIn(all[turn * all.size() / turns], game);
      },
      [&](int game, int points) { rivalryIn(game).points += static_cast<double>(points) / matches; });
}

void print(const char* mode, const std::vector<Rivalry>& rivalries) {
  const auto clubs = static_cast<double>(rivalries.size());
  double points = 0, squares = 0, power = 0;
  for (const Rivalry& rivalry : rivalries) {
    points += rivalry.points / clubs;
    power += rivalry.power / clubs;
  }
  for (const Rivalry& rivalry : rivalries) squares += std::pow(rivalry.points - points, 2);
  std::printf("  %-30s %.2f +-%.2f  x%.2f\n", mode, points, std::sqrt(squares / (clubs - 1) / clubs), power);
}

void measure(int level, int clubs) {
  std::printf("level %d\n", level);
  for (const MatchSource& mode : matchSources()) {
    std::vector<Rivalry> rivalries;
    for (int i = 0; i < clubs; ++i) {
      Manager manager(level, firstSeed + i);
      if (const auto offered = mode.matches(manager); !offered.empty())
        rivalries.push_back(rivalryOf(offered));
    }
    playAll(rivalries);
    if (rivalries.size() > 1) print(mode.name, rivalries);
    std::fflush(stdout);
  }
}

}  // namespace

int main(int argc, char** argv) try {
  const int clubs = emulator::numberArgument<int>(argc, argv, 1, 24, 2);
  std::vector<int> levels;
  for (int i = 2; i < argc; ++i) levels.push_back(emulator::numberArgument<int>(argc, argv, i, 1, 1));
  if (levels.empty()) levels = {8, 10, 20, 30, 40, 50, 60};
  const TemporaryFolder folder;
  Host host({.folder = folder.path, .contentFolder = PROJECT_DIR});
  host.time.unixTime = fixedStartDate;
  host.start();
  for (const int level : levels) measure(level, clubs);
} catch (const std::exception& problem) {
  std::fprintf(stderr, "rival-odds: %s\n", problem.what());
  return 1;
}
