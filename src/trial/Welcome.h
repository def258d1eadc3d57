// Events for new managers: a carnival, and gifts for the first seven days
#pragma once

#include "trial/TrialClub.h"

namespace club {

// Returns {bcShow, sevenDayShow}: the events that the home screen shows
Value welcomeEventFlags(const TrialClub& club);

}  // namespace club
