#pragma once

#include "trial/TrialClub.h"

namespace club {

// Returns {season, rank, score} for a manager's profile
Value ladderStandingOf(const TrialClub& club, const Value& pid);

}  // namespace club
