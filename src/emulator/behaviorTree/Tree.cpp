#include "emulator/behaviorTree/Tree.h"

#include "emulator/Match.h"
#include "emulator/behaviorTree/Nodes.h"

namespace emulator {
// Every athlete walks past a dozen leaves a frame, most of them conditions, so a step must cost next to
// nothing.
Result run(std::span<const Leaf> tree, std::uint16_t& running, Athlete& athlete) {
  bool isRunning = running != 0;
  const Leaf* leaf = &tree[isRunning ? running - 1u : 0u];
  for (;; isRunning = false) {
    bool succeeded = true;
    if (leaf->kind == Leaf::Kind::IsCondition) {
      succeeded = leaf->condition(athlete);
    } else if (leaf->kind == Leaf::Kind::IsAction) {
      leaf->action(athlete);
    } else {
      const Result result = leaf->task(athlete, isRunning);
      if (result == Result::Running) {
        running = static_cast<std::uint16_t>(leaf - tree.data() + 1);
        return result;
      }
      succeeded = result == Result::Success;
    }
    const int ahead = succeeded ? leaf->onSuccess : leaf->onFail;
    if (ahead <= 0) {
      running = 0;
      return ahead == Leaf::succeed ? Result::Success : Result::Fail;
    }
    leaf += ahead;
  }
}

void runBehavior(Athlete& athlete) { run(athleteTree(), athlete.runningNode, athlete); }

void stopBehavior(Athlete& athlete) {
  athlete.runningNode = 0;
  athlete.decision.selectedSkillName = SkillId::None;
}

}  // namespace emulator
