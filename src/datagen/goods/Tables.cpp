#include "datagen/goods/Tables.h"

namespace club::datagen {

std::span<const TableGenerator> equipmentTableGenerators() {
  static constexpr TableGenerator all[] = {
      {"Equipment", makeEquipmentTable},
      {"EquipFromQuest", makeStagesByEquipmentTable},
  };
  return all;
}

}  // namespace club::datagen
