#include "game/card/CardMedals.h"

#include "core/Lang.h"
#include "core/Tables.h"
#include "game/account/Unlock.h"
#include "rules/GameRules.h"

namespace club {
namespace {

void addEffects(Value& totals, const Value& medal) {
  if (totals.isAbsent()) totals = Value::record();
  for (const auto& [key, value] : medal.entries()) totals.add(key, value.num());
}

}  // namespace

Value Medal::row() const { return tables().row("Medal", record["medalId"]); }
Medal::Effect Medal::first(const char* part) const {
  for (const auto& [key, value] : record[part].entries()) return {key, value};
  return {};
}

Value getMedalAt(const CardModel& card, int slot) {
  for (const Value& medal : getMedals(card).items())
    if (medal["position"].num() == slot) return medal;
  return {};
}

MedalEffects getCombinedMedalEffects(const CardModel& card) {
  MedalEffects totals;
  for (const Value& medal : getMedals(card).items()) {
    addEffects(totals.baseAttribute, medal["baseAttribute"]);
    addEffects(totals.extraAttribute, medal["extraAttribute"]);
    addEffects(totals.skill, medal["skill"]);
    addEffects(totals.bless, medal["bless"]);
  }
  return totals;
}

int getMedalSlotCount(const CardModel& card) { return maxMedalCount(card.getCardQuality()); }

bool isMedalOpen(const CardModel& card) {
  return isUnlocked("medal") && getMedalSlotCount(card) > 0 && card.hasMaxLevelAndUpgrades();
}

std::string missingMedalRequirements(const CardModel& card) {
  if (!isUnlocked("medal") || isMedalOpen(card)) return "";
  if (getMedalSlotCount(card) == 0) return trans("medal_needs_quality");
  return trans("medal_needs_growth", card.getUpgrade(), card.getMaxUpgrades(), card.getLevel(),
               card.getMaxLevel());
}

}  // namespace club
