// Writes a match record as JSON, in the game server's format.
#pragma once

#include <string>

#include "emulator/state/MatchRecord.h"

namespace emulator {

std::string toJson(const Initializer& initializer);

}  // namespace emulator
