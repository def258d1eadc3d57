// Marks for lists of cards: who of the line-up in use could put on a piece of equipment right now.
// Nothing shows them yet.
#pragma once

#include <vector>

#include "libs/Value.h"

namespace club {

std::vector<Value> getAllUpdateAvailablePcids();
bool isCardUpgradeAvailable(const Value& pcid);
bool isItemUpgradeAvailable(const Value& eid);  // one is owned, or more pieces than one takes

}  // namespace club
