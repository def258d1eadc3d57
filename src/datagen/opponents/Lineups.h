// Sides as the match simulator takes them, made from the tables alone: a computer's, and that of a user.
#pragma once

#include "core/StaticTables.h"
#include "datagen/World.h"

namespace club::datagen {

// The eleven of a row that names a squad (`settingID`) and how strong it is.
Value computerSide(StaticTables& tables, const Value& row);

// Eleven cards as a user has them who keeps up with the story, but of exactly this power.
Value userSide(StaticTables& tables, int chapter, double power, Rng& rng);

}  // namespace club::datagen
