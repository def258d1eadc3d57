// Generates the tables of kits, buildings and formations.
#pragma once

#include "datagen/Generated.h"

namespace club::datagen {

Value makeBuildingTable(World& world, Rng& rng);
Value makeFormationTable(World& world, Rng& rng);
Value makeHomeShirtTable(World& world, Rng& rng);
Value makeStarterClubShirtTable(World& world, Rng& rng);
Value makeCrestColorTable(World& world, Rng& rng);

}  // namespace club::datagen
