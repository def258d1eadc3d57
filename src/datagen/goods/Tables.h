// The tables of this folder, each made in the file of its name.
#pragma once

#include "datagen/Generated.h"

namespace club::datagen {

Value makeEquipment(World& world, Rng& rng);
Value makeEquipFromQuest(World& world, Rng& rng);

}  // namespace club::datagen
