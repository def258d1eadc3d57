// Draws a team's kits. `side` is the team's record, as in `MatchInfoModel::getPlayerTeamData`.
#pragma once

#include "game/looks/PlayerReplacer.h"
#include "host/Task.h"

namespace club::match {

Task<Value> drawShirtNames(Value side);
Task<KitParts> drawKit(Value side, Value nameNum, bool isForGoalkeeper);

}  // namespace club::match
