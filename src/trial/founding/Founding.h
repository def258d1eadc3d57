// New clubs, and the choice of their crest, kits and name
#pragma once

#include "trial/TrialClub.h"

namespace club {

// With `level` 0, the player still has to choose the club's crest, kits and name.
TrialClub newClub(int level);
void resetClubCreation(const TrialClub& club);

void requireValidName(const Value& name);

}  // namespace club
