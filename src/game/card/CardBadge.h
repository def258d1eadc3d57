// Checks whether cards in the current line-up have an empty slot whose equipment is available. No screen uses
// these checks yet.
#pragma once

#include <vector>

#include "libs/Value.h"

namespace club {

std::vector<Value> getAllUpdateAvailablePcids();
bool isCardUpgradeAvailable(const Value& pcid);
// True if the player has the equipment, or more pieces than the equipment needs
bool isItemUpgradeAvailable(const Value& eid);

}  // namespace club
