// The club of a new player
#pragma once

#include "trial/TrialClub.h"

namespace club {

// At level 0, the player has no club yet and creates one step by step.
TrialClub newClub(int level);
void resetFounding(const TrialClub& club);

void requireValidName(const Value& name);  // refuses names that clubs and associations can't have

}  // namespace club
