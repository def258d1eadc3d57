// Behaviour-tree leaves that let the user decide for the ball carrier of his side.
#pragma once

#include "emulator/behaviorTree/Tree.h"

namespace emulator {

// Computes the options; draws random numbers only if an offer is due
bool manualOperateCondition(Athlete& athlete);
Result manualOperateTask(Athlete& athlete, bool isRunning);  // offers the options and waits one frame
bool manualDPSCondition(Athlete& athlete);                   // the user has chosen an option
bool manualOperateSkillCondition(Athlete& athlete);          // the user has chosen a skill

}  // namespace emulator
