// A club's buildings on the trial server, and the grass and weather that the club selects for its matches:
//
//   const Value match = matchAgainst(club, rival, "ladder");
//   applyGrassAndWeather(club, "Ladder", match);  // as selected for the ladder
#pragma once

#include "trial/TrialClub.h"

namespace club {

// Returns the reply to `build/info`: {list, cd, matchSet}
Value buildingInfoOf(const TrialClub& club);

// `kind` is "Arena", "Ladder", "Transport", or "Peak1" to "Peak3".
void applyGrassAndWeather(const TrialClub& club, const char* kind, const Value& match);

}  // namespace club
