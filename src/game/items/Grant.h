// Gives the manager what a reply of the server says that he was given: every screen has it in the same
// moment.
//
//   grant(reply.val["contents"]);
//
// `showReward` does it for what it shows.
#pragma once

#include "libs/Value.h"

namespace club {

// Lists in it tell new totals, so that it takes what was used up, too.
void grant(const Value& contents);

}  // namespace club
