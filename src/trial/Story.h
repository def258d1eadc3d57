// The story as a game server plays it with a club: matches, what they bring, rushes and resets. The line-up
// in use plays, as strong as its cards are.
//
//   reach(club, "Q304");             // everything before it is won
//   const Value next = Value::list({0, 3});
//   serveStory(club, server, next);  // the next match is lost, the one after that earns three stars
#pragma once

#include <string>

#include "trial/SampleAccount.h"

namespace club {

void reach(const SampleAccount& club, const std::string& stage);

// Matches come to what was played unless their stars are given. `SampleAccount::serve` does it without.
void serveStory(const SampleAccount& club, GameServer& server, const Value& next = Value::list());

}  // namespace club
