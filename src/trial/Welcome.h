#pragma once

#include "trial/TrialClub.h"

namespace club {

// Returns {bcShow, sevenDayShow}: the events that the home screen shows
Value welcomeEventFlags(const TrialClub& club);

}  // namespace club
