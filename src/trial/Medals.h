// Calculates the attributes, the skill and the blessing of a medal from its number and its row in the table.
// A medal keeps its skill, its blessing and any better extra attributes, because the player may have paid for
// them. A skill is replaced only if the wearer can't use it.
#pragma once

#include "libs/Value.h"

namespace club {

void recalculateMedal(const Value& medal);

}  // namespace club
