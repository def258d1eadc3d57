// The passes that only a skill dares: through ball, over-head ball, low cross and the goalkeeper's punt.
#pragma once

#include "emulator/libs/SmallVec.h"
#include "emulator/state/Action.h"

namespace emulator {

struct Athlete;

// When one is found it becomes the chosen pass and is kept for the skill.
bool judgeThroughBallTeammate(Athlete& passer, const Athlete* leftOut = nullptr);
bool judgeOverHeadBallTeammate(Athlete& passer, const Athlete* leftOut = nullptr);
bool judgeCrossLowTeammate(Athlete& passer, const Athlete* leftOut = nullptr);  // one draw
bool judgePuntKickTeammate(Athlete& passer);

// One or two passes of a skill to offer to the user.
SmallVec<PassAction, 2> getManualOperationThroughBallActions(Athlete& passer);
SmallVec<PassAction, 2> getManualOperationOverHeadBallActions(Athlete& passer);
SmallVec<PassAction, 2> getManualOperationCrossLowActions(Athlete& passer);

}  // namespace emulator
