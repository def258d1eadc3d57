// The player's team in a match as a normal line-up, so that the usual editor can change it. Only footballers
// who were in the squad at kick-off may play.
#pragma once

#include "game/match/MatchInfoModel.h"
#include "game/team/LineUpEdit.h"

namespace club::match {

// Starts with the line-up in `accountTeams`, which tells the copies of each card, or with the mode's own
// line-ups. Later calls continue with the last saved change.
std::shared_ptr<team::LineUpEdit> editSquad(MatchInfoModel& match, const Value& accountTeams);

// Including those that aren't saved yet
int substitutions(const MatchInfoModel& match, const team::LineUpEdit& edit);
std::string lineUpProblem(const MatchInfoModel& match, const team::LineUpEdit& edit);  // key of a text, or ""

// Saves the change for the rest of the match. Returns it in the simulator's format.
Value saveSquad(MatchInfoModel& match, team::LineUpEdit& edit);

}  // namespace club::match
