// What kits and crests look like, for who reads a screen in place of seeing it.
#pragma once

#include <string>

#include "libs/Value.h"

namespace club {

std::string describeColors(const Value& main,
                           const Value& other);  // "blue and yellow"; a third one is only a shade
std::string describeColors(const Value& kit);
std::string describePattern(const Value& kit);  // "pattern 09"

}  // namespace club
