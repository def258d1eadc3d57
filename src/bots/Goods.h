// Compares the client's cards and items with the server's. A difference means that a player lost something or
// got too much.
#pragma once

#include <string>

#include "libs/Value.h"

namespace club::terminal {

// Returns one line for each difference, such as "item 1003: 2, the server has 7". `serverPlayer` is the
// record that the server would send at a login.
std::string itemDifferences(const Value& serverPlayer);

}  // namespace club::terminal
