// Random results for the trial server. Each club has its own repeatable, evenly distributed sequence.
#pragma once

#include <string>

#include "trial/TrialClub.h"

namespace club {

// Returns a random key of {key: weight}, or an absent value if all weights are 0.
Value randomKey(const TrialClub& club, const Value& weights);

// Returns the elements of `list` in turn, one per call. Each `cycleName` starts with the first one.
Value nextInCycle(const TrialClub& club, const std::string& cycleName, const Value& list);

}  // namespace club
