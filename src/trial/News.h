// What the server tells all managers.
#pragma once

#include "trial/TrialClub.h"

namespace club {

// What the home screen praises: some of the activities that are on, and the draws
Value banners(const TrialClub& club);

}  // namespace club
