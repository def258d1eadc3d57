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

void startCornerKick(Match& match);
void startCenterDirectFreeKick(Match& match);
void startWingDirectFreeKick(Match& match);
void startIndirectFreeKick(Match& match);
void startGoalKick(Match& match);
void startThrowIn(Match& match);
void startPenaltyKick(Match& match);
void startPenaltyShootOutKick(Match& match);

}  // namespace emulator
