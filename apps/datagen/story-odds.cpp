// How hard the story is: plays the stages with a team that keeps up, and prints the share of wins of each
// chapter. A player should win most matches, not all. The powers at the top of
// src/datagen/opponents/QuestTeam.cpp set the pace.
//   story-odds [MATCHES_A_STAGE [ADVANTAGE]]   10 matches; 1.25 times the opponent's attributes
#include <algorithm>
#include <array>
#include <atomic>
#include <cstdio>
#include <cstdlib>
#include <exception>
#include <string>
#include <thread>
#include <vector>

#include "datagen/opponents/StoryMatch.h"
#include "emulator/Match.h"
#include "emulator/MatchClock.h"
#include "emulator/MatchSetup.h"
#include "libs/Json.h"

namespace {

struct Game {
  std::string chapter, record;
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

void playAll(std::vector<Game>& games) {
  std::atomic<size_t> next = 0;
  std::vector<std::jthread> threads;
  for (unsigned i = 0; i < std::max(1u, std::thread::hardware_concurrency()); ++i)
    threads.emplace_back([&] {
      for (size_t game = next++; game < games.size(); game = next++) play(games[game]);
    });
}

void print(const std::vector<Game>& games) {
  for (auto game = games.begin(); game != games.end();) {
    const auto end =
        std::find_if(game, games.end(), [&](const Game& g) { return g.chapter != game->chapter; });
    const std::string chapter = game->chapter;
    int wins = 0, draws = 0, errors = 0, goals = 0, against = 0;
    const auto played = end - game;
    for (; game != end; ++game) {
      if (!game->error.empty() && errors++ == 0)
        std::printf("%s: %s\n", chapter.c_str(), game->error.c_str());
      wins += game->goals > game->against;
      draws += game->goals == game->against;
      goals += game->goals;
      against += game->against;
    }
    const double all = static_cast<double>(played);
    std::printf("%-4s %3.0f%% won, %3.0f%% drawn, %.1f : %.1f goals, %d errors\n", chapter.c_str(),
                100 * wins / all, 100 * draws / all, goals / all, against / all, errors);
  }
}

}  // namespace

int main(int argc, char** argv) try {
  const int matches = argc > 1 ? std::max(1, std::atoi(argv[1])) : 10;
  const double advantage = argc > 2 ? std::atof(argv[2]) : 1.25;
  club::StaticTables tables(PROJECT_DIR "/data");
  std::vector<Game> games;
  std::int64_t seed = 0;
  for (const auto& [stage, row] : tables["QuestTeam"].entries())
    for (int i = 0; i < matches && row["special"].num() != 1; ++i)
      games.push_back({row["journeyID"].text(),
                       club::writeJson(club::datagen::storyMatch(tables, stage.text(), advantage, ++seed))});
  playAll(games);
  print(games);
} catch (const std::exception& problem) {
  std::fprintf(stderr, "story-odds: %s\n", problem.what());
  return 1;
}
