#pragma once

#include <cstdint>
#include <string>

#include "core/StaticTables.h"

namespace club::sides {

Value makeStoryMatchRecord(StaticTables& tables, const std::string& stage, const Value& player,
                           std::int64_t seed);

// The player's team is typical for the chapter, and `advantage` times as strong as the opponent.
Value makeStoryMatchRecord(StaticTables& tables, const std::string& stage, double advantage,
                           std::int64_t seed);

}  // namespace club::sides
