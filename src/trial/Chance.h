// Random results for the trial server. Each club has its own repeatable, evenly distributed sequence.
#pragma once

#include <string>

#include "trial/TrialClub.h"

namespace club {

// Returns a random key of {key: weight}, or an absent value if all weights are 0.
Value drawn(const TrialClub& club, const Value& weights);

// Returns the next element in rotation. Each `cycleName`, such as a stage's id, has its own rotation.
Value nextInCycle(const TrialClub& club, const std::string& cycleName, const Value& list);

}  // namespace club
