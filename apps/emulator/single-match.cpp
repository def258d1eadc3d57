// Plays a match and prints its statistics.
//   single-match [sample [SEED]]   a match between two fictional clubs
//   single-match FILE [SEED]       a stored match, such as testdata/7
//   single-match varied [SEED]     a match with random settings
#include <cstdio>
#include <exception>
#include <filesystem>
#include <fstream>
#include <iterator>
#include <string>

#include "emulator/Initializer.h"
#include "emulator/harness/Console.h"
#include "emulator/harness/PrintTeams.h"
#include "emulator/harness/Runs.h"
#include "emulator/harness/VariedMatch.h"
#include "emulator/match/MatchSetup.h"

using namespace emulator;

namespace {

constexpr std::int64_t usualSeed = 40;
constexpr std::string_view sample = "sample", varied = "varied";
constexpr const char* dataFolder = PROJECT_DIR "/testdata/";

struct Figure {
  const char* label;
  double (*of)(const Team&);
};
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

Initializer readRecord(const std::string& name) {
  const std::string stored = dataFolder + name;
  std::ifstream file(std::filesystem::exists(stored) ? stored : name);
  if (!file) throw std::runtime_error("can't read " + name);
  return parseInitializer(std::string(std::istreambuf_iterator<char>(file), {}));
}

bool isVaried(int argc, char** argv) { return argc > 1 && argv[1] == varied; }

Initializer chosenMatch(int argc, char** argv) {
  if (isVaried(argc, argv)) return randomInitializer(numberArgument(argc, argv, 2, usualSeed));
  const bool isSample = argc < 2 || argv[1] == sample;
  Initializer initializer = isSample ? exampleInitializer(usualSeed) : readRecord(argv[1]);
  initializer.baseInfo.randSeed = numberArgument(argc, argv, 2, initializer.baseInfo.randSeed);
  return initializer;
}

void printFigures(const Match& match) {
  const Team &player = match.playerTeam, &opponent = match.opponentTeam;
  std::printf("playerTeam : opponentTeam\n");
  for (const Figure& figure : figures) {
    printTeamValues(figure.label, figure.of(player), figure.of(opponent));
  }
  printTeamValues("possession  ", possession(player), possession(opponent), "%");
  printTeamValues("passing  ", passing(player), passing(opponent), "%");
}

void play(const Initializer& initializer, bool hasRestlessManager) {
  const double start = threadCpuSeconds();
  MatchBot manager(initializer.baseInfo.randSeed);
  const auto match = makeMatch(initializer);
  while (match->state != MatchState::GameOver) {
    if (hasRestlessManager) applyOperation(*match, manager.nextOperation(*match));
    simulateFrame(*match, initializer);
    if (match->frameCount % 100 == 0) std::printf("%d\n", match->frameCount);
  }
  const double duration = threadCpuSeconds() - start;
  printFigures(*match);
  std::printf("Total time: %.2fs\n", duration);
}

}  // namespace

int main(int argc, char** argv) {
  try {
    play(chosenMatch(argc, argv), isVaried(argc, argv));
  } catch (const std::exception& error) {
    std::fprintf(stderr, "single-match: %s\n", error.what());
    return 1;
  }
  waitForEnterKey();
}
