// Who plays for a club that has chosen nobody.
#pragma once

#include "trial/TrialClub.h"

namespace club {

Value bestLineUp(const TrialClub& club, int maxQuality = 7);  // by power, of cards up to this quality

}  // namespace club
