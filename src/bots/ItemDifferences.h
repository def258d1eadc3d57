// Compares the client's items with the server's.
#pragma once

#include <string>

#include "libs/Value.h"

namespace club::bots {

// Returns one line per difference, such as "item 1003: 2, the server has 7". `club` is the server's state.
std::string itemDifferences(const Value& club);

}  // namespace club::bots
