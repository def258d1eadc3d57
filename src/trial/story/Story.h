// A trial club's progress in the story
//
//   reach(club, "Q304");     // marks all earlier stages as cleared
//   planResult(club, 0, 0);  // makes the next match a draw (`Matches.h`)
#pragma once

#include <string>

#include "trial/TrialClub.h"

namespace club {

bool hasCleared(const TrialClub& club, const Value& stage);
void reach(const TrialClub& club, const std::string& stage);
void serveStory(const TrialClub& club, GameServer& server);

}  // namespace club
