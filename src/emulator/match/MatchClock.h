// Halves, stoppage time, extra time, and changing ends
#pragma once

#include "emulator/libs/Time.h"
#include "emulator/state/Enumerations.h"

namespace emulator {

struct Match;

// The delay before the clock on the screen starts
inline constexpr Time displayClockDelay = 3.7_s;

Time getStageEndTime(const Match& match, MatchStage stage);  // including stoppage time
bool isOverStageTime(const Match& match, MatchStage stage);
bool isStageEnded(const Match& match, MatchStage stage);
bool cannotBeEndedNow(const Match& match);
bool canStageEnded(const Match& match, MatchStage stage);
bool judgeMatchTimeStage(Match& match);

void halfTimeSwitch(Match& match);
void switchField(Match& match);  // the teams swap ends
void resetField(Match& match);   // makes the player's team defend the north goal

}  // namespace emulator
