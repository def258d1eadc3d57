// A manager's standing in the league
#pragma once

#include "trial/TrialClub.h"

namespace club {

// Returns {diff, pos, totalPos} for a manager's profile, or an absent value if he has no position yet.
Value leagueStandingOf(const TrialClub& club, const Value& pid);

}  // namespace club
