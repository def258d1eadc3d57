// An example of how to define and run a behaviour tree.
#include <cstdio>

#include "emulator/behaviorTree/Nodes.h"
#include "emulator/behaviorTree/Tree.h"
#include "emulator/state/Match.h"

using namespace emulator;

namespace {

constexpr int runs = 20, runningFrames = 2;

bool succeed(Athlete& object) {
  std::printf("success:%s\n", object.name.c_str());
  return true;
}

bool fail(Athlete& object) {
  std::printf("fail:%s\n", object.name.c_str());
  return false;
}

Result countRuns(Athlete& object, bool) {
  std::printf("running:%s:%d\n", object.name.c_str(), ++object.score);
  const bool isRunning = object.score <= runningFrames;
  std::printf("status: %s\n", isRunning ? "running" : "success");
  return isRunning ? Result::Running : Result::Success;
}

constexpr auto tree = sequence(priority(succeed, countRuns, succeed, fail));

}  // namespace

int main() {
  Athlete object;
  object.name = "haha";
  std::uint16_t running = 0;
  for (int i = 1; i <= runs; ++i) {
    std::printf("%d\n", i);
    run<tree>(running, object);
  }
}
