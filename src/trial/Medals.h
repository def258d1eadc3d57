// What a medal's row lets it have. Skill and blessing stay what they are once it has them, and only rise: the
// player may have paid for them. Else chance goes by the medal's own number.
#pragma once

#include "libs/Value.h"

namespace club {

void roll(const Value& medal);

}  // namespace club
