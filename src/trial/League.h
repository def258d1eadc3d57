// The trial server's league
#pragma once

#include "trial/TrialClub.h"

namespace club {

// A manager's league record for his profile: {diff, pos, totalPos}. The player has no position before his
// first match.
Value leagueRecordOf(const TrialClub& club, const Value& pid);

}  // namespace club
