#pragma once

#include "trial/TrialClub.h"

namespace club {

// Returns {diff, pos, totalPos} for a profile, or an absent value for the player before the first round of a
// season.
Value leagueRankingOf(const TrialClub& club, const Value& pid);

}  // namespace club
