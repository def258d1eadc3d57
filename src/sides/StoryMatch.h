// The record of a story match, as the game server sends it to the simulator.
#pragma once

#include <cstdint>
#include <string>

#include "core/StaticTables.h"

namespace club::sides {

Value makeStoryMatchRecord(StaticTables& tables, const std::string& stage, const Value& player,
                           std::int64_t seed);

// The player has a typical team for the chapter. His side has `advantage` times the power of the opponent.
Value makeStoryMatchRecord(StaticTables& tables, const std::string& stage, double advantage,
                           std::int64_t seed);

}  // namespace club::sides
