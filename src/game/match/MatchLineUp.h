// Lets the player change the line-up during a match.
#pragma once

#include "game/match/MatchInfoModel.h"
#include "game/team/LineUpEditor.h"

namespace club::match {

std::shared_ptr<team::LineUpEditor> makeMatchLineUpEditor(MatchInfoModel& match, const Value& accountTeams);

int substitutionCount(const MatchInfoModel& match, const team::LineUpEditor& edit);
std::string lineUpProblem(const MatchInfoModel& match,
                          const team::LineUpEditor& edit);  // "" if there is none

// Returns the line-up in the simulator's format.
Value saveMatchLineUp(MatchInfoModel& match, team::LineUpEditor& edit);

}  // namespace club::match
