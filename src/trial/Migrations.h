// Converts clubs that earlier versions have saved.
#pragma once

#include "trial/TrialClub.h"

namespace club {

// Returns the club in the current format. Keeps everything that the player has bought, won or collected.
TrialClub migratedClub(const TrialClub& club);

}  // namespace club
