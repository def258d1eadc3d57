// Playing out who gets the ball: the catch of a pass, an interception, a steal, a foul.
#pragma once

#include "emulator/libs/Vec2.h"
#include "emulator/state/Enumerations.h"

namespace emulator {

struct Athlete;

void catchMoveTo(Athlete& athlete, Vec2 target, Vec2 facePoint, double speed, MovePriority priority);
void selectCatchAnimation(Athlete& athlete);
void catchBall(Athlete& athlete);  // starts the clip that takes the ball
void updateOutputCatchActionStatus(Athlete& athlete);
void intercept(Athlete& athlete);

void startSteal(Athlete& stealer);
void steal(Athlete& stealer);  // the decisive frame
void startFoul(Athlete& fouler);
void foul(Athlete& fouler);  // the decisive frame

}  // namespace emulator
