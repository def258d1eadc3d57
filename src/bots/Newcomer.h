// Players whom the tutorial leads.
#pragma once

#include "bots/Pilot.h"

namespace club::terminal {

// His login, his first match, the founding of his club, and from its home into a match and to his players
void playNewcomer(Pilot& pilot);

// From level 12 on: he signs a player, answers a letter, plays a round of the league, and trains.
void playFirstVisits(Pilot& pilot);

}  // namespace club::terminal
