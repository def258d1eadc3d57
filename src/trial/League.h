// The trial server's league
#pragma once

#include "trial/TrialClub.h"

namespace club {

// A manager's league record for his profile: {diff, pos, totalPos}. Returns an absent value for the player
// before the first round of a season.
Value leagueRecordOf(const TrialClub& club, const Value& pid);

}  // namespace club
