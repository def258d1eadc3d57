// Asked before diamonds are spent. Who holds too few may buy some, and has to begin anew.
//
//   if (!co_await affordable(offer["price"])) co_return;
#pragma once

#include "host/Task.h"
#include "libs/Value.h"

namespace club {

Task<bool> affordable(Value price);  // in diamonds

}  // namespace club
