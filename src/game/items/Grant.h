// Adds all items of a reward to the player's account, and informs all screens.
//
//   grant(reply.val["contents"]);
//
// `showReward` calls this function, unless the reward was granted before.
#pragma once

#include "libs/Value.h"

namespace club {

// The lists in `contents` contain new totals, so `grant` can also reduce the number of an item.
void grant(const Value& contents);

}  // namespace club
