#pragma once

#include "datagen/Generated.h"

namespace club::datagen {

Value makeCard(World& world, Rng& rng);
Value makeCardAccess(World& world, Rng& rng);
Value makeCardModel(World& world, Rng& rng);
Value makeCardNameComment(World& world, Rng& rng);
Value makeChiefCoach(World& world, Rng& rng);
Value makeChiefCoachSkill(World& world, Rng& rng);
Value makeEventSkills(World& world, Rng& rng);
Value makeMedal(World& world, Rng& rng);
Value makeMedalSkill(World& world, Rng& rng);
Value makePaster(World& world, Rng& rng);
Value makePlayerChemical(World& world, Rng& rng);
Value makeSkills(World& world, Rng& rng);

}  // namespace club::datagen
