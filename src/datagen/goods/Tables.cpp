// The tables of equipment, items, rewards and offers.
#include "datagen/goods/Tables.h"

namespace club::datagen {

std::span<const GeneratedTable> goodsTables() {
  static constexpr GeneratedTable all[] = {
      {"Equipment", makeEquipment},
      {"EquipFromQuest", makeEquipFromQuest},
  };
  return all;
}

}  // namespace club::datagen
