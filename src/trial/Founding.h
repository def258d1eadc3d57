#pragma once

#include "trial/TrialClub.h"

namespace club {

// At level 0, the player still has to create the club step by step.
TrialClub newClub(int level);
void resetClubCreation(const TrialClub& club);

void requireValidName(const Value& name);

}  // namespace club
