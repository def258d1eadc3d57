// The match clock: when a half, extra time or the match ends.
#pragma once

#include "emulator/libs/Time.h"
#include "emulator/state/Enumerations.h"

namespace emulator {

struct Match;

// The host's clock reads 0:00 when the kick-off's first frames have passed.
inline constexpr Time kickOffDisplayOffset = 3.7_s;

Time getStageEndTime(const Match& match, Stage stage);  // as planned
bool isOverStageTime(const Match& match, Stage stage);
bool isStageEnded(const Match& match, Stage stage);
bool cannotBeEndedNow(const Match& match);
bool canStageEnded(const Match& match, Stage stage);
bool judgeMatchTimeStage(Match& match);  // true when it ended a stage or the match

void halfTimeSwitch(Match& match);  // kick-off side and ends change
void switchField(Match& match);     // the ends alone
void resetField(Match& match);      // the player's side defends the north goal

}  // namespace emulator
