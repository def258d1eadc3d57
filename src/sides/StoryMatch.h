// Creates matches of the story for the match simulator.
#pragma once

#include <cstdint>
#include <string>

#include "core/StaticTables.h"

namespace club::sides {

Value makeStoryMatchSetup(StaticTables& tables, const std::string& stage, const Value& player,
                          std::int64_t seed);

// Gives the player a team of typical cards for the chapter, `advantage` times as strong as the opponent.
Value makeStoryMatchSetup(StaticTables& tables, const std::string& stage, double advantage,
                          std::int64_t seed);

}  // namespace club::sides
