// A match of the story as the game server would describe it to the simulator, made from the tables alone.
#pragma once

#include <cstdint>
#include <string>

#include "core/StaticTables.h"

namespace club::datagen {

// The user's side has `advantage` times the power of the opponent.
Value storyMatch(StaticTables& tables, const std::string& stage, double advantage, std::int64_t seed);

}  // namespace club::datagen
