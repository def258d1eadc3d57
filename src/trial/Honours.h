// The achievements of a club
#pragma once

#include <string>

#include "trial/TrialClub.h"

namespace club {

// Counts an achievement for honours and tasks. Modes call this function if they keep no count of their own.
// ServeHonours.cpp and ServeTasks.cpp list the names of the achievements.
void recordAchievement(const TrialClub& club, const std::string& feat);

// Returns the data for a profile, {list, honor}: all honours of a club, and its displayed trophies
Value honoursOf(const TrialClub& club);

}  // namespace club
