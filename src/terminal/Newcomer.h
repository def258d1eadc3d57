// A new player's way: his login, his first match, the founding of his club, and from its home into a match
// and back.
#pragma once

#include "terminal/Pilot.h"

namespace club::terminal {

void playNewcomer(Pilot& pilot);

}  // namespace club::terminal
