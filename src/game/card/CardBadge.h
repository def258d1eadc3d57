// Finds cards in the current line-up that could wear more equipment.
#pragma once

#include <vector>

#include "libs/Value.h"

namespace club {

bool isCardUpgradeAvailable(const Value& pcid);
bool isItemUpgradeAvailable(const Value& eid);

}  // namespace club
