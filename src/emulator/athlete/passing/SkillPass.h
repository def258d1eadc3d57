// Finds the receivers of passes that need a skill, such as through balls.
#pragma once

#include "emulator/libs/FixedVec.h"
#include "emulator/state/Action.h"

namespace emulator {

struct Athlete;

bool judgeThroughBallTeammate(Athlete& passer, const Athlete* excluded = nullptr);
bool judgeOverHeadBallTeammate(Athlete& passer, const Athlete* excluded = nullptr);
bool judgeCrossLowTeammate(Athlete& passer, const Athlete* excluded = nullptr);
bool judgePuntKickTeammate(Athlete& passer);

FixedVec<PassAction, 2> getManualOperationThroughBallActions(Athlete& passer);
FixedVec<PassAction, 2> getManualOperationOverHeadBallActions(Athlete& passer);
FixedVec<PassAction, 2> getManualOperationCrossLowActions(Athlete& passer);

}  // namespace emulator
