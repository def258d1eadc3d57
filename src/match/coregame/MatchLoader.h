// Leads from a screen into a match and back (`game/match/PlayMatch.h` is how modes call it).
#pragma once

namespace club::match {

void parkCurrentScreen();  // it comes back after the match

}  // namespace club::match
