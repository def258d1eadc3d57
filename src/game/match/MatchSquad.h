// The own side of a match as a line-up of the manager's cards, so that it can be edited as any other. Only
// who was in the squad at kick-off may play.
#pragma once

#include "game/match/MatchInfoModel.h"
#include "game/team/LineUpEdit.h"

namespace club::match {

// The first time the line-ups tell which copy of a card plays: the account's, unless the mode has its own.
// The last saved change comes back later.
std::shared_ptr<team::LineUpEdit> editSquad(MatchInfoModel& match, const Value& accountTeams);

int substitutions(const MatchInfoModel& match, const team::LineUpEdit& edit);  // with those not yet saved
std::string lineUpProblem(const MatchInfoModel& match, const team::LineUpEdit& edit);  // a text's key, or ""

// Keeps the change for the rest of the match. Gives it as the simulator takes it.
Value saveSquad(MatchInfoModel& match, team::LineUpEdit& edit);

}  // namespace club::match
