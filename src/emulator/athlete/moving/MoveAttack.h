// Moves an attacker without the ball. Draws random numbers only for the movement clips.
#pragma once

#include "emulator/state/Enumerations.h"

namespace emulator {

struct Athlete;

void moveAttackDecide(Athlete& athlete);

// Return whether a selected runner continues. A runner who stops can't be selected again for 5 s.
bool isContinueOffTheBall(Athlete& athlete);
bool isContinueRunningForward(Athlete& athlete);
bool isInCoolDownState(const Athlete& athlete, MoveStatus status);

// Return whether the team's tactics for the wings give this order to the athlete.
bool isSideGuardPreferRunningForward(const Athlete& athlete);
bool isSideGuardPreferKeepFormation(const Athlete& athlete);
bool isSideMidFieldPreferRunningForward(const Athlete& athlete);
bool isSideMidFieldPreferKeepFormation(const Athlete& athlete);

}  // namespace emulator
