#pragma once

#include "trial/TrialClub.h"

namespace club {

// Returns {diff, pos, totalPos} for a manager's profile. For the player, returns an absent value until the
// first round of the season has been played.
Value leagueRankingOf(const TrialClub& club, const Value& pid);

}  // namespace club
