#pragma once

#include "trial/TrialClub.h"

namespace club {

// Returns {season, rank, score} for a manager's profile
Value ladderRankingOf(const TrialClub& club, const Value& pid);

}  // namespace club
