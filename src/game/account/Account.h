// The account as a whole. Each part of the answer to `player` is taken in by the model that it belongs to, in
// the model's own file.
#pragma once

#include "libs/Value.h"

namespace club {

// Does what an answer to `player` would do that brings this.
void takeAccount(const Value& player);

}  // namespace club
