// Catching a pass, interceptions, steals and fouls
#pragma once

#include "emulator/libs/Vec2.h"
#include "emulator/state/Enumerations.h"

namespace emulator {

struct Athlete;

void catchMoveTo(Athlete& athlete, Vec2 target, Vec2 facePoint, double speed, MovePriority priority);
void selectCatchAnimation(Athlete& athlete);
void startCatch(Athlete& athlete);
void updateOutputCatchActionStatus(Athlete& athlete);
void intercept(Athlete& athlete);

void startSteal(Athlete& stealer);
void steal(Athlete& stealer);  // call this before `setOwner`
void startFoul(Athlete& fouler);
void foul(Athlete& fouler);  // called at the moment of contact

}  // namespace emulator
