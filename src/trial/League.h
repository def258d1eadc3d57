#pragma once

#include "trial/TrialClub.h"

namespace club {

// Returns {diff, pos, totalPos} for a manager's profile. The value is absent for the player before the first
// round of a season.
Value leagueRankingOf(const TrialClub& club, const Value& pid);

}  // namespace club
