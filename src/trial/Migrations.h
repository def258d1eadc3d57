// Converts clubs that earlier versions have saved.
#pragma once

#include "trial/TrialClub.h"

namespace club {

// Returns the club in today's form. Everything that was paid for, won or collected is kept.
TrialClub migrated(const TrialClub& club);

}  // namespace club
