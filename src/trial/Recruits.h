// Adds random footballers to a trial club.
#pragma once

#include "sides/Chance.h"
#include "trial/TrialClub.h"

namespace club {

Value addRandomFootballer(const TrialClub& club, const Value& position, int quality, const CardLevels& levels,
                          sides::Rng& rng);

// Adds a footballer who is as good as those of a typical club in this chapter of the story.
Value recruit(const TrialClub& club, const Value& position, int chapter, sides::Rng& rng);

int chapterForLevel(int managerLevel);

}  // namespace club
