// The story as the trial server plays it.
//
//   reach(club, "Q304");     // everything before it is won
//   setNextResult(club, 0, 0);  // the next match is lost (`Matches.h`)
#pragma once

#include <string>

#include "trial/TrialClub.h"

namespace club {

void reach(const TrialClub& club, const std::string& stage);
void serveStory(const TrialClub& club, GameServer& server);  // `TrialClub::serve` does

}  // namespace club
