// A match of the story as the game server would describe it to the simulator.
#pragma once

#include <cstdint>
#include <string>

#include "core/StaticTables.h"

namespace club::sides {

Value storyMatch(StaticTables& tables, const std::string& stage, const Value& player, std::int64_t seed);

// The user keeps up with the story, and his side has `advantage` times the power of the opponent.
Value storyMatch(StaticTables& tables, const std::string& stage, double advantage, std::int64_t seed);

}  // namespace club::sides
