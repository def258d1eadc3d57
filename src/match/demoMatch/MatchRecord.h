// Teams, line-ups and settings of the scripted matches, in the format that the server uses for other matches.
#pragma once

#include <string>

#include "libs/Value.h"

namespace club::demoMatch {

Value scriptedMatchRecord(const std::string& table);

}  // namespace club::demoMatch
