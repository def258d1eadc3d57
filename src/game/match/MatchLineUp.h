// Presents the player's team in a match as a normal line-up, so that the usual editor can change it. Only
// footballers from the squad at kick-off may play.
#pragma once

#include "game/match/MatchInfoModel.h"
#include "game/team/LineUpEdit.h"

namespace club::match {

// The editor starts with the line-up at kick-off, or with the last saved change. If the player has several
// copies of a card, the mode's own line-ups or `accountTeams` determine which one plays.
std::shared_ptr<team::LineUpEdit> makeMatchLineUpEdit(MatchInfoModel& match, const Value& accountTeams);

int substitutions(const MatchInfoModel& match, const team::LineUpEdit& edit);
std::string lineUpProblem(const MatchInfoModel& match, const team::LineUpEdit& edit);

// Saves the line-up for the rest of the match, and returns it in the simulator's format.
Value saveMatchLineUp(MatchInfoModel& match, team::LineUpEdit& edit);

}  // namespace club::match
