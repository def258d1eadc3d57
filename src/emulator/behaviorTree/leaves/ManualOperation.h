#pragma once

#include "emulator/behaviorTree/Tree.h"

namespace emulator {

// Computes the user's options, and returns whether the user can decide now.
bool manualOperateCondition(Athlete& athlete);
Result manualOperateTask(Athlete& athlete, bool isRunning);
bool manualDPSCondition(Athlete& athlete);
bool manualOperateSkillCondition(Athlete& athlete);

}  // namespace emulator
