// The achievements of a club
#pragma once

#include <string>

#include "trial/TrialClub.h"

namespace club {

// Counts an achievement for modes that keep no count of their own. ServeHonours.cpp and ServeTasks.cpp list
// all names.
void recordAchievement(const TrialClub& club, const std::string& feat);

// {list, honor}: all honours of a club and its displayed trophies, for a profile
Value honoursOf(const TrialClub& club);

}  // namespace club
