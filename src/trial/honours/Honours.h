// A club's honours, and the achievements that they need
#pragma once

#include <string>

#include "trial/TrialClub.h"

namespace club {

// Counts an achievement, such as "leagueTitle", towards honours and tasks.
void recordAchievement(const TrialClub& club, const std::string& achievement);

// Returns {list, honor}: all honours of a club, and its displayed trophies
Value honoursOf(const TrialClub& club);

}  // namespace club
