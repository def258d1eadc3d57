// Clubs that earlier versions have saved.
#pragma once

#include "trial/TrialClub.h"

namespace club {

// As today's version would have saved it: what was paid for, won or claimed stays so.
TrialClub migrated(const TrialClub& club);

}  // namespace club
