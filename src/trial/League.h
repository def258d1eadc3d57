// The league as the trial server keeps it.
#pragma once

#include "trial/SampleAccount.h"

namespace club {

// How a manager stands, for his profile: {diff, pos, totalPos}. The player has no place before his first
// match.
Value leaguePlaceOf(const SampleAccount& club, const Value& pid);

}  // namespace club
