// Records of every kind that the game can make, for tests of what must hold in any match.
#pragma once

#include "emulator/Initializer.h"

namespace emulator {

// Drawn from the seed: formations, tactics, strengths, skills, talents, staff, weather, quests, what follows
// a draw, and changes of tactics and line-up during play.
Initializer variedInitializer(std::int64_t seed);

}  // namespace emulator
