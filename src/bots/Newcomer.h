// Plays the tutorials as a new player does.
#pragma once

#include "bots/Pilot.h"

namespace club::bots {

void playAsNewcomer(Pilot& pilot);

// Needs manager level 12.
void playGameModeTutorials(Pilot& pilot);

}  // namespace club::bots
