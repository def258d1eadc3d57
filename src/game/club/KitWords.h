// Describes kits and crests in words.
#pragma once

#include <string>

#include "libs/Value.h"

namespace club {

std::string describeColors(const Value& main, const Value& other);
std::string describeColors(const Value& kit);
std::string describePattern(const Value& kit);

}  // namespace club
