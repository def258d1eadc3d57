// Performs the outcome of a duel: a catch, an interception, a tackle or a foul.
#pragma once

#include "emulator/libs/Vec2.h"
#include "emulator/state/Enumerations.h"

namespace emulator {

struct Athlete;

void catchMoveTo(Athlete& athlete, Vec2 target, Vec2 facePoint, double speed, MovePriority priority);
void selectCatchAnimation(Athlete& athlete);
void catchBall(Athlete& athlete);  // starts the clip with which the athlete controls the ball
void updateOutputCatchActionStatus(Athlete& athlete);
void intercept(Athlete& athlete);

void startSteal(Athlete& stealer);
void steal(Athlete& stealer);  // called in the frame in which the ball changes its owner
void startFoul(Athlete& fouler);
void foul(Athlete& fouler);  // called in the frame of the contact

}  // namespace emulator
