// Draws a team's kits. `team` is the team's record, as in `MatchInfoModel::getPlayerTeamData`.
#pragma once

#include "game/looks/PlayerReplacer.h"
#include "host/Task.h"

namespace club::match {

Task<Value> drawNamesAndNumbers(Value team);
Task<PrintedKit> drawKit(Value team, Value nameNumTexture, bool isForGoalkeeper);

}  // namespace club::match
