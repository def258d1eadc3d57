// Behaviour-tree leaves that let the user decide for an athlete
#pragma once

#include "emulator/behaviorTree/Tree.h"

namespace emulator {

// If this returns true, `manual.offer` holds the user's options.
bool manualOperateCondition(Athlete& athlete);
Result manualOperateTask(Athlete& athlete, bool isRunning);
bool manualDPSCondition(Athlete& athlete);           // true if the user has chosen a dribble, pass or shot
bool manualOperateSkillCondition(Athlete& athlete);  // true if this choice uses a skill

}  // namespace emulator
