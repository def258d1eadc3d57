// The fixed records of the scripted matches, in the format of the server's replies.
#pragma once

#include <string>

#include "libs/Value.h"

namespace club::demoMatch {

Value scriptedMatchRecord(const std::string& table);

}  // namespace club::demoMatch
