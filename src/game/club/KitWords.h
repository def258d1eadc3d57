// Describes kits and crests in words, for players who read a screen instead of seeing it.
#pragma once

#include <string>

#include "libs/Value.h"

namespace club {

std::string describeColors(const Value& main,
                           const Value& other);  // such as "blue and yellow"; a third colour is only a shade
std::string describeColors(const Value& kit);
std::string describePattern(const Value& kit);  // "pattern 09"

}  // namespace club
