// The equipment that a card needs for each of its upgrades.
#pragma once

#include <map>
#include <string>
#include <vector>

#include "datagen/World.h"

namespace club::datagen {

class EquipmentPlanner {
 public:
  explicit EquipmentPlanner(World& world);

  // Returns the `equipBase` of a card with this number of upgrades.
  Value plan(int stages, Rng& rng) const;

 private:
  using Kinds = std::map<char, std::vector<std::string>>;  // by type digit
  Kinds allKinds_, topQualityKinds_;
};

}  // namespace club::datagen
