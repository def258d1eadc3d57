#pragma once

#include "trial/TrialClub.h"

namespace club {

// Returns {bcShow, sevenDayShow}: whether the home screen shows the carnival, and whether it shows the daily
// gifts
Value welcomeEventFlags(const TrialClub& club);

}  // namespace club
