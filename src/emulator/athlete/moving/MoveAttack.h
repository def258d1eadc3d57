// The movement of athletes while their team attacks
#pragma once

#include "emulator/state/Enumerations.h"

namespace emulator {

struct Athlete;

void decideAttackingMove(Athlete& athlete);

// These start a cool-down if the athlete can't continue his run.
bool continuesOffTheBallRun(Athlete& athlete);
bool continuesRunningForward(Athlete& athlete);

bool isInCoolDownState(const Athlete& athlete, MoveStatus status);

bool isSideGuardToldToRunForward(const Athlete& athlete);
bool isSideGuardToldToKeepFormation(const Athlete& athlete);
bool isSideMidFieldToldToRunForward(const Athlete& athlete);
bool isSideMidFieldToldToKeepFormation(const Athlete& athlete);

}  // namespace emulator
