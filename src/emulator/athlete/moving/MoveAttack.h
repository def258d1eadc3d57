// Where an attacking athlete without the ball goes. No draws but those of the movement clips.
#pragma once

#include "emulator/state/Enumerations.h"

namespace emulator {

struct Athlete;

void moveAttackDecide(Athlete& athlete);

// Whether a chosen runner goes on. One who has to stop is not chosen again for a while.
bool isContinueOffTheBall(Athlete& athlete);
bool isContinueRunningForward(Athlete& athlete);
bool isInCoolDownState(const Athlete& athlete, MoveStatus status);

// The side's orders for its wings.
bool isSideGuardPreferRunningForward(const Athlete& athlete);
bool isSideGuardPreferKeepFormation(const Athlete& athlete);
bool isSideMidFieldPreferRunningForward(const Athlete& athlete);
bool isSideMidFieldPreferKeepFormation(const Athlete& athlete);

}  // namespace emulator
