#pragma once

#include "bots/Pilot.h"

namespace club::terminal {

// Logs in, plays the first match, founds a club, clears the first stage, and improves a footballer.
void playAsNewcomer(Pilot& pilot);

// Signs a footballer, answers a letter, plays a league match, and trains. Needs manager level 12.
void playModeTutorials(Pilot& pilot);

}  // namespace club::terminal
