// The ladder as the trial server keeps it.
#pragma once

#include "trial/SampleAccount.h"

namespace club {

// How a manager stands, for his profile: {season, rank, score}
Value ladderPlaceOf(const SampleAccount& club, const Value& pid);

}  // namespace club
