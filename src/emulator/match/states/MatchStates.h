// The match is in one of 15 states. Kick-offs and set pieces place athletes and ball for one frame and hand
// over to open play; each has a file here with what happens when it is entered and in its one frame.
#pragma once

#include "emulator/state/Enumerations.h"

namespace emulator {

struct Athlete;
struct Match;

const char* stateName(MatchState state);  // as the host knows it

void changeState(Match& match, MatchState state);
void executeState(Match& match);  // the present state's frame

// ---- For the states ----

// One frame of both sides, all athletes and the ball.
void executeSituation(Match& match);

// Marks the start of a set piece: until the ball is played, everybody holds his place.
void freeze(Match& match, FrozenType type);

void executeCornerKick(Match& match);
void executeCenterDirectFreeKick(Match& match);
void executeWingDirectFreeKick(Match& match);
void executeIndirectFreeKick(Match& match);
void executeGoalKick(Match& match);
void executeThrowIn(Match& match);
void executePenaltyKick(Match& match);
void executePenaltyShootOutKick(Match& match);

}  // namespace emulator
