// Leaves of the behaviour tree for defenders: what was decided for the ball, and what others ask of them.
#pragma once

#include "emulator/behaviorTree/Tree.h"

namespace emulator {

// ---- What was decided for the ball ----
Result interceptMoveToTask(Athlete& athlete, bool isRunning);
void interceptTask(Athlete& athlete);
Result saveMoveToTask(Athlete& athlete, bool isRunning);
Result saveTask(Athlete& athlete, bool isRunning);
Result stealTask(Athlete& athlete, bool isRunning);
Result foulTask(Athlete& athlete, bool isRunning);

// ---- What others ask of him ----
Result blockTask(Athlete& athlete, bool isRunning);
Result breakThroughDefendTask(Athlete& athlete, bool isRunning);

}  // namespace emulator
