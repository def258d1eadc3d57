// What the server leaves to chance. A club's draws spread evenly, and come out the same when it is played
// again.
#pragma once

#include "trial/SampleAccount.h"

namespace club {

// A key of {key: weight}; absent where nothing weighs anything.
Value drawn(const SampleAccount& club, const Value& weights);

}  // namespace club
