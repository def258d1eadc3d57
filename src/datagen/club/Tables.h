#pragma once

#include "datagen/Generated.h"

namespace club::datagen {

Value makeBuildingTable(World& world, Rng& rng);
Value makeFormationTable(World& world, Rng& rng);
Value makeHomeShirtTable(World& world, Rng& rng);
Value makeInitShirtTable(World& world, Rng& rng);
Value makeTeamLogoColorTable(World& world, Rng& rng);

}  // namespace club::datagen
