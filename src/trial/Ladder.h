// The trial server's ladder
#pragma once

#include "trial/TrialClub.h"

namespace club {

// A manager's ladder record for his profile: {season, rank, score}
Value ladderRecordOf(const TrialClub& club, const Value& pid);

}  // namespace club
