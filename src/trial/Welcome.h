// Events for new managers: a carnival, and gifts for the first seven days
#pragma once

#include "trial/TrialClub.h"

namespace club {

// Returns which of these events the home screen shows: {bcShow, sevenDayShow}
Value welcomeEventFlags(const TrialClub& club);

}  // namespace club
