// Calculates a medal's attributes, skill and blessing.
#pragma once

#include "libs/Value.h"

namespace club {

void recalculateMedal(const Value& medal);

}  // namespace club
