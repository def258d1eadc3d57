// Puts the current screen aside while a match is open. Game modes needn't do this themselves: they start
// matches through `game/match/PlayMatch.h`.
#pragma once

namespace club::match {

void suspendCurrentScreen();

}  // namespace club::match
