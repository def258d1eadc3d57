// Converts clubs saved by earlier versions to the current format.
#pragma once

#include "trial/TrialClub.h"

namespace club {

// Converts `club` in place, and returns it.
TrialClub migrateClub(const TrialClub& club);

}  // namespace club
