// Tests `Sampler`, which runs the client's matches.
//   driver-test [RUNS]
#include <cstdio>
#include <string>

#include "emulator/Initializer.h"
#include "emulator/Sampler.h"
#include "emulator/Version.h"
#include "emulator/athlete/ManualPlay.h"
#include "emulator/athlete/passing/PassPlay.h"
#include "emulator/athlete/shooting/Shoot.h"
#include "emulator/harness/Console.h"
#include "emulator/harness/LogFile.h"
#include "emulator/harness/Runs.h"

using namespace emulator;

namespace {

constexpr int usualRuns = 500, testFiles = 40;

class ScriptedUser : public SamplerCallbacks {
 public:
  explicit ScriptedUser(LogFile& log) : log_(log) {}

  void pauseOnManualOperateCallback(Match& match, const Athlete& asked) override {
    Athlete& athlete = *match.playerTeam.athletes[std::size_t(asked.onfieldId - 1)];
    if (athlete.manual.offer.manualOperateTimes == 1) {
      operations_ = 0;
      ++sequences_;
      log_.write("Begin Time: %g", seconds(match.currentTime));
    }
    switch (++operations_) {
      case 1: return pass(athlete);
      case 2: return dribble(athlete);
      case 3:
        if (athlete.manual.offer.isShootEnabled) return shoot(athlete);
        [[fallthrough]];
      default: athlete.manual.type = ManualOperateType::Auto;
    }
  }

 private:
  void pass(Athlete& athlete) {
    const int receiver = athlete.manual.offer.passList[0].onfieldId;
    athlete.manual.type = ManualOperateType::Pass;
    manualPass(athlete, receiver);
    log_.write("Pass onfieldId: %d", receiver);
  }

  void dribble(Athlete& athlete) {
    const Vec2 target = athlete.manual.offer.dribbleList[0].targetPosition;
    athlete.manual.type = ManualOperateType::Dribble;
    manualDribble(athlete, 1);
    log_.write("Dribble onfieldId: (%.2f, %.2f)", target.x, target.y);
  }

  void shoot(Athlete& athlete) {
    athlete.manual.type = ManualOperateType::Shoot;
    manualShoot(athlete);
    if (sequences_ > 1) return;
    log_.write("####################################### ManualOperate Complete Time: %g",
               seconds(now(athlete)));
  }

  LogFile& log_;
  int operations_ = 0, sequences_ = 0;
};

}  // namespace

int main(int argc, char** argv) {
  const int runs = matchCountArgument(argc, argv, usualRuns);
  LogFile log("../logs/output");
  log.write("CoreGame Version: %d", coreGameVer);
  int failures = 0;
  for (int i = 1; i <= runs; ++i) {
    const std::string run = "run test: " + std::to_string(i) + ", test file: ../testdata/" +
                            std::to_string(i % testFiles + 1) + ", seed: " + std::to_string(i);
    log.write("%s\n%s", ruler, run.c_str());
    std::printf("%s\n%d\n", run.c_str(), i);
    const double start = threadCpuSeconds();
    const std::string error = runAndReturnError([&] {
      ScriptedUser user(log);
      Sampler(user, exampleInitializer(i)).main();
    });
    log.write("%s\ntime=%.2fs", error.empty() ? "ok" : error.c_str(), threadCpuSeconds() - start);
    failures += !error.empty();
    log.writeFailureRate(failures, i);
  }
  return failures > 0;
}
