// Generates the tables of cards, their skills, and coaches.
#pragma once

#include "datagen/Generated.h"

namespace club::datagen {

Value makeCardTable(World& world, Rng& rng);
Value makeCardSourceTable(World& world, Rng& rng);
Value makeFootballerLookTable(World& world, Rng& rng);
Value makeSpokenNameTable(World& world, Rng& rng);
Value makeChiefCoachTable(World& world, Rng& rng);
Value makeChiefCoachSkillTable(World& world, Rng& rng);
Value makeMatchEventSkillTable(World& world, Rng& rng);
Value makeMedalTable(World& world, Rng& rng);
Value makeMedalSkillTable(World& world, Rng& rng);
Value makeStickerTable(World& world, Rng& rng);
Value makeChemistryGroupTable(World& world, Rng& rng);
Value makeSkillsTable(World& world, Rng& rng);

}  // namespace club::datagen
