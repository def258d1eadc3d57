// Clips of athletes who wait, block a shot, or lose a duel
#pragma once

#include "emulator/libs/Time.h"
#include "emulator/libs/Vec2.h"

namespace emulator {

struct Athlete;

// ---- Standing. These functions may be called in every frame ----
void frozenStay(Athlete& athlete);
void wallStand(Athlete& athlete);
void openingStandAfterBallOut(Athlete& athlete);
void stayCelebrateAfterGoal(Athlete& athlete);

// ---- Blocks and duels ----
void predictMoveDefendOfBlock(Athlete& athlete);    // jumps in front of a shot
void selectHeadingDuelAnimation(Athlete& athlete);  // jumps with the opponent who wins a high ball
void breakThroughDefendStay(Athlete& athlete, Vec2 direction, Time duration);  // until he staggers
void breakThroughDefend(Athlete& athlete);                                     // staggers

}  // namespace emulator
