// Repeatable random results for the trial server
#pragma once

#include <string>

#include "trial/TrialClub.h"

namespace club {

bool randomlyHappens(const TrialClub& club, double probability);

// Returns a random key of {key: weight}, or an absent value if all weights are 0.
Value randomKey(const TrialClub& club, const Value& weights);

// Returns the next element of `list`. The club stores the position under `cycleName`.
Value nextInCycle(const TrialClub& club, const std::string& cycleName, const Value& list);

}  // namespace club
