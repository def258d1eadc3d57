// What the server leaves to chance. A club's draws spread evenly, and come out the same when it is played
// again.
#pragma once

#include <string>

#include "trial/TrialClub.h"

namespace club {

// A key of {key: weight}; absent where nothing weighs anything.
Value drawn(const TrialClub& club, const Value& weights);

// Of what comes in turn, the next one: each in its time, whatever else is won meanwhile. `of` names whose turn it is,
// such as a stage.
Value nextInCycle(const TrialClub& club, const std::string& of, const Value& list);

}  // namespace club
