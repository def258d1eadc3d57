#include "emulator/behaviorTree/Tree.h"

#include "emulator/Match.h"
#include "emulator/behaviorTree/Nodes.h"

namespace emulator {
namespace {

Result call(const Leaf& leaf, Athlete& athlete, bool isRunning) {
  switch (leaf.kind) {
    case Leaf::Kind::IsCondition: return leaf.condition(athlete) ? Result::Success : Result::Fail;
    case Leaf::Kind::IsAction: leaf.action(athlete); return Result::Success;
    case Leaf::Kind::IsTask: return leaf.task(athlete, isRunning);
  }
  return Result::Fail;
}

}  // namespace

Result run(std::span<const Leaf> tree, std::uint16_t& running, Athlete& athlete) {
  bool isRunning = running != 0;
  for (std::size_t at = isRunning ? running - 1u : 0u;; isRunning = false) {
    const Leaf& leaf = tree[at];
    const Result result = call(leaf, athlete, isRunning);
    if (result == Result::Running) {
      running = static_cast<std::uint16_t>(at + 1);
      return result;
    }
    const int ahead = result == Result::Success ? leaf.onSuccess : leaf.onFail;
    if (ahead <= 0) {
      running = 0;
      return ahead == Leaf::succeed ? Result::Success : Result::Fail;
    }
    at += static_cast<std::size_t>(ahead);
  }
}

void runBehavior(Athlete& athlete) { run(athleteTree(), athlete.runningNode, athlete); }

void stopBehavior(Athlete& athlete) {
  athlete.runningNode = 0;
  athlete.decision.selectedSkillName = SkillId::None;
}

}  // namespace emulator
