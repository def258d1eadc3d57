// Calculates the attributes, the skill and the blessing of a medal from its number and its row in the table.
// A medal keeps its skill, its blessing and better extra attributes, because the player may have paid for
// them. Only a skill that the wearer can't use is replaced.
#pragma once

#include "libs/Value.h"

namespace club {

void recalculateMedal(const Value& medal);

}  // namespace club
