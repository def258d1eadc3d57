// Random results of the trial server. Each club has its own sequence, which is evenly distributed and
// repeatable.
#pragma once

#include <string>

#include "trial/TrialClub.h"

namespace club {

// Returns a random key of {key: weight}, or an absent value if all weights are 0.
Value drawn(const TrialClub& club, const Value& weights);

// Returns the next element of a list in rotation. `of` names the rotation, such as a stage's id, so that
// other rewards don't advance it.
Value nextInCycle(const TrialClub& club, const std::string& cycleName, const Value& list);

}  // namespace club
