// New footballers for a club, chosen at random.
#pragma once

#include "sides/Chance.h"
#include "trial/TrialClub.h"

namespace club {

// Adds somebody who isn't in the club yet, not even as another card.
Value newFootballer(const TrialClub& club, const Value& position, int quality, const CardGrowth& grown,
                    sides::Rng& chance);

// The same, as good as a club's footballers are at this chapter of the story
Value recruit(const TrialClub& club, const Value& position, int chapter, sides::Rng& chance);

int chapterAt(int managerLevel);  // of the story

}  // namespace club
