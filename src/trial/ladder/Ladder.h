// A manager's standing on the ladder
#pragma once

#include "trial/TrialClub.h"

namespace club {

// Returns {season, rank, score} for a manager's profile, or an absent value if he isn't on the ladder.
Value ladderStandingOf(const TrialClub& club, const Value& pid);

}  // namespace club
