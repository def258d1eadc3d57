// Messages for all managers
#pragma once

#include "trial/TrialClub.h"

namespace club {

// Banners for the home screen: some active activities, and the draws
Value banners(const TrialClub& club);

}  // namespace club
