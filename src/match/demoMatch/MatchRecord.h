// The fixed records of the scripted matches, as a mode's reply would bring them.
#pragma once

#include <string>

#include "libs/Value.h"

namespace club::demoMatch {

Value scriptedRecord(const std::string& table);  // one of its own, with the texts of the present language

}  // namespace club::demoMatch
