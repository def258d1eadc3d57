// Converts clubs that earlier versions have saved to the current format.
#pragma once

#include "trial/TrialClub.h"

namespace club {

// Returns the converted club. Keeps everything that the player has bought, won or collected.
TrialClub migratedClub(const TrialClub& club);

}  // namespace club
