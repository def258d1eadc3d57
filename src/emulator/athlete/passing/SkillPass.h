// Passes that need a skill: through ball, over-head ball, low cross and the goalkeeper's punt
#pragma once

#include "emulator/libs/SmallVec.h"
#include "emulator/state/Action.h"

namespace emulator {

struct Athlete;

// Select and store a pass for the skill. Return false if there is no suitable pass.
bool judgeThroughBallTeammate(Athlete& passer, const Athlete* leftOut = nullptr);
bool judgeOverHeadBallTeammate(Athlete& passer, const Athlete* leftOut = nullptr);
bool judgeCrossLowTeammate(Athlete& passer, const Athlete* leftOut = nullptr);  // draws one random number
bool judgePuntKickTeammate(Athlete& passer);

// Return up to two passes of a skill, as options for the user.
SmallVec<PassAction, 2> getManualOperationThroughBallActions(Athlete& passer);
SmallVec<PassAction, 2> getManualOperationOverHeadBallActions(Athlete& passer);
SmallVec<PassAction, 2> getManualOperationCrossLowActions(Athlete& passer);

}  // namespace emulator
