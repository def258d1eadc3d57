// Whether the client's cards and goods are the server's: whoever was charged has what he paid for, and nobody has
// more.
#pragma once

#include <string>

#include "libs/Value.h"

namespace club::terminal {

// What they don't agree on, a line each: "item 1003: 2, the server has 7". A login would answer `player` now.
std::string differingGoods(const Value& player);

}  // namespace club::terminal
