// The banners on the home screen
#pragma once

#include "trial/TrialClub.h"

namespace club {

Value banners(const TrialClub& club);

}  // namespace club
