// Behaviour-tree leaves that let the user decide for his team's ball owner
#pragma once

#include "emulator/behaviorTree/Tree.h"

namespace emulator {

// Computes the user's options, and returns whether he can decide now.
bool manualOperateCondition(Athlete& athlete);
Result manualOperateTask(Athlete& athlete, bool isRunning);  // offers the options and waits one frame
bool manualDPSCondition(Athlete& athlete);                   // the user has chosen an option
bool manualOperateSkillCondition(Athlete& athlete);          // the user has chosen a skill

}  // namespace emulator
