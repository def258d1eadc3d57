#include "emulator/behaviorTree/Tree.h"

#include "emulator/Match.h"

namespace emulator {

void runBehavior(Athlete&) {}   // TODO(P5)
void stopBehavior(Athlete&) {}  // TODO(P5)

}  // namespace emulator
