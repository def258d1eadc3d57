// Checks whether cards in the current line-up have an empty slot whose equipment is available. No screen uses
// these checks yet.
#pragma once

#include <vector>

#include "libs/Value.h"

namespace club {

std::vector<Value> getAllUpdateAvailablePcids();
bool isCardUpgradeAvailable(const Value& pcid);
bool isItemUpgradeAvailable(const Value& eid);  // with the item or more than enough pieces

}  // namespace club
