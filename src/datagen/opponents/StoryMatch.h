// A match of the story as the game server would describe it to the simulator, made from the tables alone.
#pragma once

#include <cstdint>
#include <string>

#include "core/StaticTables.h"

namespace club::datagen {

// The user's side has the opponent's kind of players, with `advantage` times their attributes.
Value storyMatch(StaticTables& tables, const std::string& stage, double advantage, std::int64_t seed);

// The eleven of a row that names a squad (`settingID`) and how strong it is.
Value computerSide(StaticTables& tables, const Value& row, double advantage = 1);

}  // namespace club::datagen
