// The ladder as the trial server keeps it.
#pragma once

#include "trial/TrialClub.h"

namespace club {

// How a manager stands, for his profile: {season, rank, score}
Value ladderRankOf(const TrialClub& club, const Value& pid);

}  // namespace club
