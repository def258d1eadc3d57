// Converts clubs that earlier versions of the game have saved.
#pragma once

#include "trial/TrialClub.h"

namespace club {

TrialClub migrateClub(const TrialClub& club);

}  // namespace club
