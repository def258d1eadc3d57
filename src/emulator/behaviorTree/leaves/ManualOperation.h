#pragma once

#include "emulator/behaviorTree/Tree.h"

namespace emulator {

// Returns whether the user can now decide for the ball owner. If so, also computes the options.
bool manualOperateCondition(Athlete& athlete);
Result manualOperateTask(Athlete& athlete, bool isRunning);
bool manualDPSCondition(Athlete& athlete);
bool manualOperateSkillCondition(Athlete& athlete);

}  // namespace emulator
