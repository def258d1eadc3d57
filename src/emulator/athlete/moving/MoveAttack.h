#pragma once

#include "emulator/state/Enumerations.h"

namespace emulator {

struct Athlete;

void moveAttackDecide(Athlete& athlete);

// The first two also start a 5-second break from such runs if the current one must end.
bool isContinueOffTheBall(Athlete& athlete);
bool isContinueRunningForward(Athlete& athlete);
bool isInCoolDownState(const Athlete& athlete, MoveStatus status);

bool isSideGuardPreferRunningForward(const Athlete& athlete);
bool isSideGuardPreferKeepFormation(const Athlete& athlete);
bool isSideMidFieldPreferRunningForward(const Athlete& athlete);
bool isSideMidFieldPreferKeepFormation(const Athlete& athlete);

}  // namespace emulator
