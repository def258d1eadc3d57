// The line-up of a club that hasn't saved one
#pragma once

#include "trial/TrialClub.h"

namespace club {

// The strongest team with cards up to this quality
Value bestLineUp(const TrialClub& club, int maxQuality = 7);

}  // namespace club
