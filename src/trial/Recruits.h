#pragma once

#include "sides/Chance.h"
#include "trial/TrialClub.h"

namespace club {

// Adds a footballer who isn't in the club yet
Value addRandomFootballer(const TrialClub& club, const Value& position, int quality, const CardGrowth& growth,
                          sides::Rng& chance);

// Adds a new footballer of typical strength for this chapter of the story
Value recruit(const TrialClub& club, const Value& position, int chapter, sides::Rng& chance);

int chapterForLevel(int managerLevel);

}  // namespace club
