// Lets the player change the team during a match, in the same editor as before the match. Only footballers
// who were in the squad at kick-off may play.
#pragma once

#include "game/match/MatchInfoModel.h"
#include "game/team/LineUpEdit.h"

namespace club::match {

// Starts with the line-up at kick-off, or with the last one that was saved during the match. The match record
// doesn't say which copy of a card plays. The mode's own line-ups decide this. If the mode has none,
// `accountTeams` does.
std::shared_ptr<team::LineUpEdit> makeMatchLineUpEdit(MatchInfoModel& match, const Value& accountTeams);

int substitutions(const MatchInfoModel& match, const team::LineUpEdit& edit);
std::string lineUpProblem(const MatchInfoModel& match, const team::LineUpEdit& edit);

// Saves the line-up for the rest of the match, and returns it in the simulator's format.
Value saveMatchLineUp(MatchInfoModel& match, team::LineUpEdit& edit);

}  // namespace club::match
