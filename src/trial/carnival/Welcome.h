// Events for new players
#pragma once

#include "trial/TrialClub.h"

namespace club {

// Returns whether the home screen shows the carnival (`bcShow`) and the daily gifts (`sevenDayShow`).
Value welcomeEventFlags(const TrialClub& club);

}  // namespace club
