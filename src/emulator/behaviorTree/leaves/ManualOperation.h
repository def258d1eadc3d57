// Behaviour-tree leaves that let the user decide for an athlete
#pragma once

#include "emulator/behaviorTree/Tree.h"

namespace emulator {

// If this returns true, `manual.offer` holds the user's options.
bool manualOperateCondition(Athlete& athlete);
Result manualOperateTask(Athlete& athlete, bool isRunning);
bool manualDPSCondition(Athlete& athlete);
bool manualOperateSkillCondition(Athlete& athlete);

}  // namespace emulator
