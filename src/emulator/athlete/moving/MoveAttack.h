// Moves an attacker without the ball.
#pragma once

#include "emulator/state/Enumerations.h"

namespace emulator {

struct Athlete;

void moveAttackDecide(Athlete& athlete);

// When a run ends, the runner can't be selected again for 5 s.
bool isContinueOffTheBall(Athlete& athlete);
bool isContinueRunningForward(Athlete& athlete);
bool isInCoolDownState(const Athlete& athlete, MoveStatus status);

// The team's tactical orders for its wide players
bool isSideGuardPreferRunningForward(const Athlete& athlete);
bool isSideGuardPreferKeepFormation(const Athlete& athlete);
bool isSideMidFieldPreferRunningForward(const Athlete& athlete);
bool isSideMidFieldPreferKeepFormation(const Athlete& athlete);

}  // namespace emulator
