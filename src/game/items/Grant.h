// Adds a reward to the player's account:
//
//   grant(reply.val["contents"]);
//
// `showReward` calls this function, unless its option `isGranted` is set.
#pragma once

#include "libs/Value.h"

namespace club {

// In `contents["item"]`, `num` is the new total and `add` is the gain.
void grant(const Value& contents);

}  // namespace club
