// Calculates a medal's attributes, skill and blessing from its number and its row in the table. Keeps what
// the player may have paid for: the blessing, a better extra attribute, and the skill, unless the wearer
// can't use it.
#pragma once

#include "libs/Value.h"

namespace club {

void recalculateMedal(const Value& medal);

}  // namespace club
