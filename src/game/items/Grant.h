// Adds all items of a reward to the player's account, and informs all screens.
//
//   grant(reply.val["contents"]);
//
// `showReward` calls this function, unless its option `granted` is set.
#pragma once

#include "libs/Value.h"

namespace club {

// In `contents["item"]` and similar lists, `num` is the player's new total, not the gain.
void grant(const Value& contents);

}  // namespace club
