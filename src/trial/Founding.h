// The club of a new player
#pragma once

#include "trial/TrialClub.h"

namespace club {

// Returns a club of this level. At level 0, the player still has to create the club step by step.
TrialClub newClub(int level);
void resetClubCreation(const TrialClub& club);

void requireValidName(const Value& name);  // refuses names that are invalid for clubs and guilds

}  // namespace club
