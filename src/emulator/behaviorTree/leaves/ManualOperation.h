// Behaviour-tree leaves that let the user decide for the ball owner of his team
#pragma once

#include "emulator/behaviorTree/Tree.h"

namespace emulator {

// Returns whether the user decides now, and computes his options.
bool manualOperateCondition(Athlete& athlete);
Result manualOperateTask(Athlete& athlete, bool isRunning);  // offers the options and waits one frame
bool manualDPSCondition(Athlete& athlete);                   // the user has chosen an option
bool manualOperateSkillCondition(Athlete& athlete);          // the user has chosen a skill

}  // namespace emulator
