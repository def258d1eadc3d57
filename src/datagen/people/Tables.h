#pragma once

#include "datagen/Generated.h"

namespace club::datagen {

Value makeCardTable(World& world, Rng& rng);
Value makeCardAccessTable(World& world, Rng& rng);
Value makeCardModelTable(World& world, Rng& rng);
Value makeCardNameCommentTable(World& world, Rng& rng);
Value makeChiefCoachTable(World& world, Rng& rng);
Value makeChiefCoachSkillTable(World& world, Rng& rng);
Value makeEventSkillsTable(World& world, Rng& rng);
Value makeMedalTable(World& world, Rng& rng);
Value makeMedalSkillTable(World& world, Rng& rng);
Value makePasterTable(World& world, Rng& rng);
Value makePlayerChemicalTable(World& world, Rng& rng);
Value makeSkillsTable(World& world, Rng& rng);

}  // namespace club::datagen
