// Finds the receivers of passes that need a skill, such as through balls.
#pragma once

#include "emulator/libs/FixedVec.h"
#include "emulator/state/Action.h"

namespace emulator {

struct Athlete;

// These select the best pass, or return false if there is none.
bool judgeThroughBallTeammate(Athlete& passer, const Athlete* excluded = nullptr);
bool judgeOverHeadBallTeammate(Athlete& passer, const Athlete* excluded = nullptr);
bool judgeCrossLowTeammate(Athlete& passer, const Athlete* excluded = nullptr);
bool judgePuntKickTeammate(Athlete& passer);

// These return the pass that was selected last, and the best pass to another receiver.
FixedVec<PassAction, 2> getManualOperationThroughBallActions(Athlete& passer);
FixedVec<PassAction, 2> getManualOperationOverHeadBallActions(Athlete& passer);
FixedVec<PassAction, 2> getManualOperationCrossLowActions(Athlete& passer);

}  // namespace emulator
