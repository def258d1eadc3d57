// A match's record as JSON text, as the game server would send it.
#pragma once

#include <string>

#include "emulator/Initializer.h"

namespace emulator {

std::string toJson(const Initializer& initializer);

}  // namespace emulator
