// Leaves of the behaviour tree that let the user decide for his side's ball carrier.
#pragma once

#include "emulator/behaviorTree/Tree.h"

namespace emulator {

bool manualOperateCondition(Athlete& athlete);  // works out what to offer; draws, but only if it is time
Result manualOperateTask(Athlete& athlete, bool isRunning);  // offers it, and waits for a frame
bool manualDPSCondition(Athlete& athlete);                   // the user has chosen
bool manualOperateSkillCondition(Athlete& athlete);          // he chose a skill

}  // namespace emulator
