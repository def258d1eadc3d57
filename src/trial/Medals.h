// Calculates a medal's attributes, skill and blessing. Improvements that the player has paid for are kept.
#pragma once

#include "libs/Value.h"

namespace club {

void recalculateMedal(const Value& medal);

}  // namespace club
