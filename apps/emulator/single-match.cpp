// Plays one match and prints its figures:
//   single-match             two invented clubs, seed 40
//   single-match 42          the same with another seed
//   single-match 7.json 42   a stored record from testdata/, or a file of your own; the seed may be left out
#include <algorithm>
#include <cctype>
#include <cstdio>
#include <exception>
#include <filesystem>
#include <fstream>
#include <iterator>
#include <string>

#include "emulator/MatchSetup.h"
#include "emulator/harness/Console.h"
#include "emulator/harness/Figures.h"
#include "emulator/harness/Runs.h"

using namespace emulator;

namespace {

constexpr std::int64_t usualSeed = 40;
constexpr const char* dataFolder = PROJECT_DIR "/testdata/";

constexpr Figure figures[] = {
    {"score  ", score},
    {"shootOutScore  ", shootOutScore},
    {"shootTimes  ", count<&TeamStatistics::shootTimes>},
    {"dribbleTimes  ", count<&TeamStatistics::dribbleTimes>},
    {"mayBeStolenDribbleTimes  ", count<&TeamStatistics::mayBeStolenDribbleTimes>},
    {"stealTimes  ", count<&TeamStatistics::stealTimes>},
    {"foulTimes  ", count<&TeamStatistics::foulTimes>},
    {"passTimes  ", count<&TeamStatistics::passTimes>},
    {"highPassTimes  ", count<&TeamStatistics::highPassTimes>},
    {"mayBeInterceptedPassTimes  ", count<&TeamStatistics::mayBeInterceptedPassTimes>},
    {"interceptTimes  ", count<&TeamStatistics::interceptTimes>},
};

bool isSeed(const std::string& argument) {
  return !argument.empty() && std::ranges::all_of(argument, [](unsigned char c) { return std::isdigit(c); });
}

Initializer readRecord(const std::string& name) {
  std::ifstream file(std::filesystem::exists(name) ? name : dataFolder + name);
  if (!file) throw std::runtime_error("can't read " + name);
  return parseInitializer(std::string(std::istreambuf_iterator<char>(file), {}));
}

Initializer chosenMatch(int argc, char** argv) {
  if (argc < 2) return sampleInitializer(usualSeed);
  if (isSeed(argv[1])) return sampleInitializer(std::stoll(argv[1]));
  Initializer initializer = readRecord(argv[1]);
  if (argc > 2) initializer.baseInfo.randSeed = std::stoll(argv[2]);
  return initializer;
}

void printGoals(const Match& match) {
  std::printf("%s : %s\n", match.playerTeam.name.c_str(), match.opponentTeam.name.c_str());
  for (const Team* team : {&match.playerTeam, &match.opponentTeam}) {
    for (const GoalEvent& goal : team->event) {
      std::printf("%3d'  %s (%s)\n", goal.time, goal.striker->name.c_str(), team->name.c_str());
    }
  }
}

void printFigures(const Match& match) {
  const Team &player = match.playerTeam, &opponent = match.opponentTeam;
  std::printf("playerTeam : opponentTeam\n");
  for (const Figure& figure : figures) {
    std::printf("%s%g : %g\n", figure.label, figure.of(player), figure.of(opponent));
  }
  std::printf("possession  %g%% : %g%%\n", possession(player), possession(opponent));
  std::printf("passing  %g%% : %g%%\n", passing(player), passing(opponent));
}

void play(const Initializer& initializer) {
  const double start = processorTime();
  const auto match = makeMatch(initializer);
  while (match->state != MatchState::GameOver) {
    playFrame(*match, initializer);
    if (match->frameCount % 100 == 0) std::printf("%d\n", match->frameCount);
  }
  const double duration = processorTime() - start;
  printGoals(*match);
  printFigures(*match);
  std::printf("Total time: %.2fs\n", duration);
}

}  // namespace

int main(int argc, char** argv) {
  try {
    play(chosenMatch(argc, argv));
  } catch (const std::exception& error) {
    std::fprintf(stderr, "single-match: %s\n", error.what());
    return 1;
  }
  waitForKey();
}
