// Opens a match from a screen, and returns to this screen afterwards. Modes call it through
// `game/match/PlayMatch.h`.
#pragma once

namespace club::match {

void parkCurrentScreen();  // the screen comes back after the match

}  // namespace club::match
