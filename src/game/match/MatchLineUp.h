// Lets the player change the line-up during a match.
#pragma once

#include "game/match/MatchInfoModel.h"
#include "game/team/LineUpEdit.h"

namespace club::match {

std::shared_ptr<team::LineUpEdit> makeMatchLineUpEdit(MatchInfoModel& match, const Value& accountTeams);

int substitutions(const MatchInfoModel& match, const team::LineUpEdit& edit);
std::string lineUpProblem(const MatchInfoModel& match, const team::LineUpEdit& edit);

// Returns the line-up in the simulator's format.
Value saveMatchLineUp(MatchInfoModel& match, team::LineUpEdit& edit);

}  // namespace club::match
