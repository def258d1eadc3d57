// The attributes, the skill and the blessing of a medal, which depend on the medal's number. A medal keeps them and only
// improves them, because the player may have paid for them. It replaces a skill that doesn't suit the wearer.
#pragma once

#include "libs/Value.h"

namespace club {

void renewAttributes(const Value& medal);

}  // namespace club
