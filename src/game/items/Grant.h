// Adds all items of a reward to the player's account, and informs all screens.
//
//   grant(reply.val["contents"]);
//
// `showReward` calls this function, unless the reward was granted before.
#pragma once

#include "libs/Value.h"

namespace club {

// In lists of items, `num` is the new total, not the gain.
void grant(const Value& contents);

}  // namespace club
