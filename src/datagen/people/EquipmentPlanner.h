// Selects the equipment that a card needs for its upgrades.
#pragma once

#include <map>
#include <string>
#include <vector>

#include "datagen/World.h"

namespace club::datagen {

class EquipmentPlanner {
 public:
  explicit EquipmentPlanner(World& world);

  // Returns a set of items for each upgrade: {"1": [{eid, slot}], "2": ...}.
  Value plan(int setCount, Rng& rng) const;

 private:
  using Kinds = std::map<char, std::vector<std::string>>;  // key: type of equipment, '1' to '5'
  Kinds allKinds_, topQualityKinds_;
};

}  // namespace club::datagen
