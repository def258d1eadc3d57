// The club's grounds as the trial server keeps them.
//
//   const Value match = matchAgainst(club, rival, "ladder");
//   playOnGrounds(club, "Ladder", match);  // on the grass and in the weather that he has chosen for it
#pragma once

#include "trial/TrialClub.h"

namespace club {

// What `build/info` answers: {list, cd, matchSet}
Value groundsOf(const TrialClub& club);

// Kinds: "Arena", "Ladder", "Transport", "Peak1" to "Peak3"
void playOnGrounds(const TrialClub& club, const char* kind, const Value& match);

}  // namespace club
