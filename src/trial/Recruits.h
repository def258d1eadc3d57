#pragma once

#include "sides/Chance.h"
#include "trial/TrialClub.h"

namespace club {

Value addRandomFootballer(const TrialClub& club, const Value& position, int quality, const CardLevels& levels,
                          sides::Rng& rng);

Value recruit(const TrialClub& club, const Value& position, int chapter, sides::Rng& rng);

int chapterForLevel(int managerLevel);

}  // namespace club
