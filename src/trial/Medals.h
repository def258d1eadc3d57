// Calculates a medal's attributes, skill and blessing from its number and its row in the table. Keeps an
// existing skill, blessing or better extra attribute, because the player may have paid for it. Replaces a
// skill only if the wearer can't use it.
#pragma once

#include "libs/Value.h"

namespace club {

void recalculateMedal(const Value& medal);

}  // namespace club
