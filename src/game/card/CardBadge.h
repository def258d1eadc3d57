// Checks whether starters of the current line-up can wear a piece of equipment now. No screen shows these
// marks yet.
#pragma once

#include <vector>

#include "libs/Value.h"

namespace club {

std::vector<Value> getAllUpdateAvailablePcids();
bool isCardUpgradeAvailable(const Value& pcid);
bool isItemUpgradeAvailable(const Value& eid);  // one is owned, or enough pieces

}  // namespace club
