#pragma once

#include "trial/TrialClub.h"

namespace club {

// Banners advertise active activities and the store's draws.
Value banners(const TrialClub& club);

}  // namespace club
