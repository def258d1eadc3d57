// News on the home screen
#pragma once

#include "trial/TrialClub.h"

namespace club {

// Returns the banners for the home screen. They advertise active activities and the store's draws.
Value banners(const TrialClub& club);

}  // namespace club
