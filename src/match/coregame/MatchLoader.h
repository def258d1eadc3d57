// Opens a match, and returns to the previous screen afterwards. Game modes start matches through
// `game/match/PlayMatch.h`.
#pragma once

namespace club::match {

void suspendCurrentScreen();

}  // namespace club::match
