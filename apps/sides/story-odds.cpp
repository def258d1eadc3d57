// Measures how often a player clears the stages of the story.
//
//   story-odds [MATCHES_PER_STAGE]       in each chapter, with 25% more power than each opponent
//   story-odds MATCHES_PER_STAGE POWER   in each stage, with this power
//
// Stages with a special condition are always listed separately.
#include <cstdio>
#include <exception>
#include <map>
#include <string>
#include <vector>

#include "emulator/Initializer.h"
#include "emulator/harness/Console.h"
#include "emulator/harness/Runs.h"
#include "emulator/match/MatchSetup.h"
#include "libs/Json.h"
#include "rules/StageCondition.h"
#include "sides/StoryMatch.h"

using namespace club;
using namespace club::sides;

namespace {

constexpr double usualAdvantage = 1.25;

struct Game {
  std::string part, record;
  Value condition;
  int goals = 0, against = 0;
  std::string error{};
};

void play(Game& game) try {
  const auto match = emulator::makeMatch(emulator::parseInitializer(game.record));
  while (match->state != emulator::MatchState::GameOver) emulator::nextKeyFrame(*match);
  game.goals = match->playerTeam.score;
  game.against = match->opponentTeam.score;
} catch (const std::exception& problem) {
  game.error = problem.what();
}

struct Odds {
  int games = 0, passed = 0, goals = 0, against = 0;
  std::string error{};
};

void print(const std::vector<Game>& games) {
  std::map<std::string, Odds> parts;
  std::vector<std::string> order;
  for (const Game& game : games) {
    if (!parts.contains(game.part)) order.push_back(game.part);
    Odds& odds = parts[game.part];
    ++odds.games;
    odds.passed += story::isPassed(game.condition, game.goals, game.against);
    odds.goals += game.goals;
    odds.against += game.against;
    if (!game.error.empty()) odds.error = game.error;
  }
  for (const std::string& part : order) {
    const Odds& odds = parts[part];
    const double all = odds.games;
    std::printf("%-6s %3.0f%% passed, %.1f : %.1f goals%s\n", part.c_str(), 100 * odds.passed / all,
                odds.goals / all, odds.against / all, odds.error.c_str());
  }
}

}  // namespace

int main(int argc, char** argv) try {
  const int matches = emulator::matchCountArgument(argc, argv, 10);
  const double power = emulator::numberArgument<double>(argc, argv, 2, 0, 0);
  StaticTables tables(PROJECT_DIR "/data");
  std::vector<Game> games;
  std::int64_t seed = 0;
  for (const auto& [stage, row] : tables["QuestTeam"].entries()) {
    const std::string part = power > 0 || row["special"].num() == 1 ? stage.text() : row["journeyID"].text();
    const double advantage = power > 0 ? power / row["power"].num() : usualAdvantage;
    for (int i = 0; i < matches; ++i)
      games.push_back({part, toJson(makeStoryMatchSetup(tables, stage.text(), advantage, ++seed)),
                       row["questCondition"]});
  }
  const auto playOne = [&](int game) {
    play(games[static_cast<size_t>(game)]);
    return true;
  };
  emulator::runInParallel(static_cast<int>(games.size()), playOne, [](int, bool) {});
  print(games);
} catch (const std::exception& problem) {
  std::fprintf(stderr, "story-odds: %s\n", problem.what());
  return 1;
}
