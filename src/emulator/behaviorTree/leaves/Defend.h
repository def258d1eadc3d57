// Behaviour-tree leaves for defenders
#pragma once

#include "emulator/behaviorTree/Tree.h"

namespace emulator {

// ---- The next event of the ball ----
Result interceptMoveToTask(Athlete& athlete, bool isRunning);
void interceptTask(Athlete& athlete);
Result saveMoveToTask(Athlete& athlete, bool isRunning);
Result saveTask(Athlete& athlete, bool isRunning);
Result stealTask(Athlete& athlete, bool isRunning);
Result foulTask(Athlete& athlete, bool isRunning);

// ---- Tasks that others give a defender ----
Result blockTask(Athlete& athlete, bool isRunning);
Result breakThroughDefendTask(Athlete& athlete, bool isRunning);

}  // namespace emulator
