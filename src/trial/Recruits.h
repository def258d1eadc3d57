// New footballers for a club, chosen at random.
#pragma once

#include "sides/Chance.h"
#include "trial/TrialClub.h"

namespace club {

// Adds a footballer of whom the club has no card yet
Value newFootballer(const TrialClub& club, const Value& position, int quality, const CardGrowth& grown,
                    sides::Rng& chance);

// Adds a new footballer who is as good as a club's footballers usually are at this chapter of the story
Value recruit(const TrialClub& club, const Value& position, int chapter, sides::Rng& chance);

int chapterAt(int managerLevel);  // chapter of the story that a manager has reached at this level

}  // namespace club
