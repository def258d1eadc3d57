// The skill and the blessing of a medal. A medal keeps both and only improves them, because the player may
// have paid for them. New ones depend on the medal's number.
#pragma once

#include "libs/Value.h"

namespace club {

void roll(const Value& medal);

}  // namespace club
