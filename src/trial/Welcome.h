// What is on for a new manager: a carnival, and gifts for his first seven days.
#pragma once

#include "trial/TrialClub.h"

namespace club {

// Whether the home screen shows the ways there: {bcShow, sevenDayShow}
Value welcomeOptions(const TrialClub& club);

}  // namespace club
