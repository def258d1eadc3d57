// A club's grounds on the trial server:
//
//   const Value match = matchAgainst(club, rival, "ladder");
//   applyGrassAndWeather(club, "Ladder", match);  // applies the selected grass and weather
#pragma once

#include "trial/TrialClub.h"

namespace club {

// Returns the reply to `build/info`: {list, cd, matchSet}
Value groundsOf(const TrialClub& club);

// `kind` is "Arena", "Ladder", "Transport", or "Peak1" to "Peak3".
void applyGrassAndWeather(const TrialClub& club, const char* kind, const Value& match);

}  // namespace club
