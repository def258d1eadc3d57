// A match's record as JSON text, as the game server would send it.
#pragma once

#include <string>

#include "emulator/state/MatchRecord.h"

namespace emulator {

std::string toJson(const Initializer& initializer);

}  // namespace emulator
