// Moves an attacker without the ball.
#pragma once

#include "emulator/state/Enumerations.h"

namespace emulator {

struct Athlete;

void moveAttackDecide(Athlete& athlete);

// The first two also start a 5-second break from such runs if the current one must end.
bool isContinueOffTheBall(Athlete& athlete);
bool isContinueRunningForward(Athlete& athlete);
bool isInCoolDownState(const Athlete& athlete, MoveStatus status);

// These return whether the team's tactics give a wide player this order.
bool isSideGuardPreferRunningForward(const Athlete& athlete);
bool isSideGuardPreferKeepFormation(const Athlete& athlete);
bool isSideMidFieldPreferRunningForward(const Athlete& athlete);
bool isSideMidFieldPreferKeepFormation(const Athlete& athlete);

}  // namespace emulator
