#include "datagen/people/EquipmentPlanner.h"

#include "rules/TableConstants.h"

namespace club::datagen {
namespace {

constexpr int bestQuality = 7;  // dropped only in guild challenges
constexpr int slotCount = 4;
constexpr char gear = '0' + KindId::GEAR, badge = '0' + KindId::BADGE;
constexpr double gearShare = 0.4;

}  // namespace

EquipmentPlanner::EquipmentPlanner(World& world) {
  for (const EquipmentKind& equipment : world.equipment)
    allKinds_[equipment.kind.front()].push_back(equipment.kind);
  for (const auto& [id, challenge] : world.table("GuildChallengeBase").entries())
    for (const Value& kind : challenge["eqsBase"].items())
      topQualityKinds_[kind.text().front()].push_back(kind.text());
}

Value EquipmentPlanner::plan(int setCount, Rng& rng) const {
  Value plan = Value::record();
  for (int quality = 1; quality <= setCount; ++quality) {
    const Kinds& kinds = quality == bestQuality ? topQualityKinds_ : allKinds_;
    Value items = Value::list();
    for (int slot = 0; slot < slotCount; ++slot) {
      char type = static_cast<char>('1' + slot);
      if (slot == slotCount - 1) type = kinds.contains(gear) && rng.coin(gearShare) ? gear : badge;
      items.push({{"eid", std::to_string(quality) + pick(rng, kinds.at(type))}, {"slot", slot}});
    }
    plan.set(std::to_string(quality), items);
  }
  return plan;
}

}  // namespace club::datagen
