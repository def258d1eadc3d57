// MatchLoader.cpp opens matches for `playMatch` and `replay` (game/match/PlayMatch.h). Scripted matches share only
// this function.
#pragma once

namespace club::match {

// Saves the current screen, so that the player can return to it after the match.
void suspendCurrentScreen();

}  // namespace club::match
