// Events for new managers: a carnival, and gifts for the first seven days
#pragma once

#include "trial/TrialClub.h"

namespace club {

// Whether the home screen shows these events: {bcShow, sevenDayShow}
Value welcomeEventFlags(const TrialClub& club);

}  // namespace club
