// What a club has achieved.
#pragma once

#include <string>

#include "trial/TrialClub.h"

namespace club {

// One more of what a mode keeps no count of itself. ServeHonours.cpp and ServeTasks.cpp name them all.
void recordAchievement(const TrialClub& club, const std::string& feat);

// {list, honor}: all honours of a club, and its trophies on display, as a profile shows them.
Value honoursOf(const TrialClub& club);

}  // namespace club
