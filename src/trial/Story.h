// The story as the trial server plays it.
//
//   reach(club, "Q304");     // everything before it is won
//   decideNext(club, 0, 0);  // the next match is lost (`Matches.h`)
#pragma once

#include <string>

#include "trial/SampleAccount.h"

namespace club {

void reach(const SampleAccount& club, const std::string& stage);
void serveStory(const SampleAccount& club, GameServer& server);  // `SampleAccount::serve` does

}  // namespace club
