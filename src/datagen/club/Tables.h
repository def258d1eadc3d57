#pragma once

#include "datagen/Generated.h"

namespace club::datagen {

Value makeBuilding(World& world, Rng& rng);
Value makeFormation(World& world, Rng& rng);
Value makeHomeShirt(World& world, Rng& rng);
Value makeInitShirt(World& world, Rng& rng);
Value makeTeamLogoColor(World& world, Rng& rng);

}  // namespace club::datagen
