// Single clips played on the spot or in one leap: stands during stoppages, blocks of shots, and the answers
// to a dribble.
#pragma once

#include "emulator/libs/Time.h"
#include "emulator/libs/Vec2.h"

namespace emulator {

struct Athlete;

// ---- Standing. The order may come in every frame ----
void frozenStay(Athlete& athlete);  // while a set piece is prepared
void wallStand(Athlete& athlete);
void openingStandAfterBallOut(Athlete& athlete);
void stayCelebrateAfterGoal(Athlete& athlete);

// ---- Blocks and duels ----
void predictMoveDefendOfBlock(Athlete& athlete);
void selectHeadingDualAnimation(Athlete& athlete);
void breakThroughDefendStay(Athlete& athlete, Vec2 direction, Time duration);
void breakThroughDefend(Athlete& athlete);

}  // namespace emulator
