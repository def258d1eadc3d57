// For each item of equipment, lists the stages that drop it.
#include "datagen/goods/Tables.h"

namespace club::datagen {

Value makeStagesByEquipmentTable(World& world, Rng&) {
  Value stages = Value::record();
  for (const auto& [stage, row] : world.table("QuestTeam").entries()) {
    for (const Value& drop : row["itemDrop"]["Rand1"]["eqs"].items()) {
      stages.ensureListAt(drop[0]).push(
          {{"journeyID", row["journeyID"]}, {"questID", stage}, {"questName", row["questName"]}});
    }
  }
  Value table = Value::record();
  for (const auto& [equipment, row] : world.table("Equipment").entries())
    if (stages.has(equipment)) table.set(equipment, stages[equipment]);
  return table;
}

}  // namespace club::datagen
