// Regenerates the stored matches in testdata/:
//   make-testdata [FOLDER]
#include <filesystem>
#include <fstream>

#include "emulator/harness/Record.h"
#include "emulator/harness/Runs.h"
#include "emulator/harness/VariedMatch.h"
#include "emulator/match/MatchSetup.h"

using namespace emulator;

namespace {

constexpr int matches = 40;

bool isEmpty(const Operation& operation) {
  return !operation.tactics && !operation.lineUp && !operation.shoot && !operation.manual;
}

Initializer recordMatch(std::int64_t seed) {
  Initializer initializer = randomInitializer(seed);
  MatchBot manager(seed);
  const auto match = makeMatch(initializer);
  while (match->state != MatchState::GameOver) {
    const Operation operation = manager.nextOperation(*match);
    if (!isEmpty(operation)) initializer.ops[match->frameCount] = operation;
    simulateFrame(*match, initializer);
  }
  initializer.baseInfo.isReplay = true;
  return initializer;
}

}  // namespace

int main(int argc, char** argv) try {
  const std::filesystem::path folder = argc > 1 ? argv[1] : PROJECT_DIR "/testdata";
  std::filesystem::create_directories(folder);
  for (int i = 1; i <= matches; ++i) {
    const std::filesystem::path path = folder / std::to_string(i);
    if (!(std::ofstream(path) << toJson(recordMatch(i))).flush())
      throw std::runtime_error("can't write " + path.string());
  }
} catch (const std::exception& problem) {
  std::fprintf(stderr, "make-testdata: %s\n", problem.what());
  return 1;
}
