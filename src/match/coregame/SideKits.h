// What a side wears, drawn while the game runs. A side is a record as a match describes it.
#pragma once

#include "game/looks/PlayerReplacer.h"
#include "host/Task.h"

namespace club::match {

Task<Value> drawNames(Value side);  // and numbers, of its whole squad
Task<KitParts> drawKit(Value side, Value nameNum, bool isForGoalkeeper);

}  // namespace club::match
