// The match minute, halves, stoppage time, extra time, and changing ends
#pragma once

#include "emulator/libs/Time.h"
#include "emulator/state/Enumerations.h"

namespace emulator {

struct Match;

inline constexpr double simulatedSecondsPerMinute = 2;  // on the match clock

// The delay before the clock on the screen starts
inline constexpr Time displayClockDelay = 3.7_s;

// These return the match minute, with and without the stoppage time of earlier halves.
double getDisplayTime(const Match& match);
double getActualDisplayTime(const Match& match);

Time getStageEndTime(const Match& match, MatchStage stage);  // including stoppage time
bool isOverStageTime(const Match& match);
void updateCanBeEndedNow(Match& match);  // sets `canBeEndedNow` if time is up and no attack is promising
bool canStageEnd(const Match& match);
bool endStageIfDue(Match& match);  // then the next stage begins, or the match ends

void switchField(Match& match);  // the teams swap ends

}  // namespace emulator
