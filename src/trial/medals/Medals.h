// Calculates a medal's attributes, skill and blessing. An existing blessing is kept, because the player may
// have paid for it.
#pragma once

#include "libs/Value.h"

namespace club {

void recalculateMedal(const Value& medal);

}  // namespace club
