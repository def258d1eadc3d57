// Loads the teams and settings of a scripted match.
#pragma once

#include <string>

#include "libs/Value.h"

namespace club::demoMatch {

Value scriptedMatchSetup(const std::string& table);

}  // namespace club::demoMatch
