// The states of a match, such as open play or a corner kick
#pragma once

#include "emulator/state/Enumerations.h"

namespace emulator {

struct Athlete;
struct Match;

const char* stateName(MatchState state);

void changeState(Match& match, MatchState state);
void executeState(Match& match);

// ---- Used by the states ----

void updateTeamsAndBall(Match& match);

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
