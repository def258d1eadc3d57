// Generates the tables of equipment.
#pragma once

#include "datagen/Generated.h"

namespace club::datagen {

Value makeEquipmentTable(World& world, Rng& rng);
Value makeStagesByEquipmentTable(World& world, Rng& rng);

}  // namespace club::datagen
