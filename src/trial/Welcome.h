// Events for new managers: a carnival, and gifts for the first seven days
#pragma once

#include "trial/TrialClub.h"

namespace club {

// Returns which events for new managers the home screen shows: {bcShow, sevenDayShow}
Value welcomeEventFlags(const TrialClub& club);

}  // namespace club
