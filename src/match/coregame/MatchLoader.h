// Opens a match from a screen, and returns to this screen afterwards. The game's modes start matches through
// `game/match/PlayMatch.h`.
#pragma once

namespace club::match {

void parkCurrentScreen();  // so that the player can return to it after the match

}  // namespace club::match
