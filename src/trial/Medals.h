// What a medal's row lets it have. Chance goes by the medal's own number, so that the same one is always the
// same.
#pragma once

#include "libs/Value.h"

namespace club {

void roll(const Value& medal);

}  // namespace club
