// The league as the trial server keeps it.
#pragma once

#include "trial/TrialClub.h"

namespace club {

// How a manager stands, for his profile: {diff, pos, totalPos}. The player has no place before his first
// match.
Value leagueRankOf(const TrialClub& club, const Value& pid);

}  // namespace club
