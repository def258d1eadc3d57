// Adds everything that a reply grants to the manager's account. All screens see it at once.
//
//   grant(reply.val["contents"]);
//
// `showReward` calls this for the rewards that it shows.
#pragma once

#include "libs/Value.h"

namespace club {

// Lists contain new totals, so `grant` can also reduce a stock.
void grant(const Value& contents);

}  // namespace club
