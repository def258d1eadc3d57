#include "trial/SampleCard.h"

#include <algorithm>
#include <stdexcept>

#include "core/Tables.h"
#include "libs/Durations.h"
#include "rules/GameRules.h"
#include "rules/TableConstants.h"
#include "sides/TypicalCards.h"

namespace club {
namespace {

constexpr double firstCardCreatedAt = 1'700'000'000;  // seconds since 1970

struct EquipmentSet {
  int number;  // from 1
  bool isComplete;
};

// After its last upgrade, a card keeps its full set of equipment.
EquipmentSet equipmentSetOf(const Value& row, const CardLevels& levels) {
  const int last = tables().row("CardQuality", row["quality"])["upgrade"].toint();
  return {std::min(levels.upgrade + 1, last), levels.upgrade >= last};
}

Value equipsOf(const Value& cid, const EquipmentSet& equipmentSet) {
  const Value equips = makeEquipmentSlots(cid, equipmentSet.number);
  const size_t wornCount = equipmentSet.isComplete ? equips.size() : equips.size() / 2;
  for (size_t i = 0; i < wornCount; ++i) equips[i].set("isEquip", true);
  return equips;
}

Value gainsFromEquipment(const Value& row, const Value& equips, const EquipmentSet& equipmentSet) {
  const Value gains = Value::record();
  if (equipmentSet.isComplete) return gains;  // `upAttr` includes these gains
  for (const Value& item : equips.items()) {
    if (!item["isEquip"].isTruthy()) continue;
    const Value grid = tables().row("Grid", row["grid"][item["slot"]]);
    for (const auto& [attribute, gain] : grid["upgrade" + std::to_string(equipmentSet.number - 1)].entries())
      gains.add(attribute, gain.num());
  }
  return gains;
}

double highestSkillLevel(const Value& row, int upgrade, int ascend) {
  return tables().row("Upgrade", upgrade)["skillMaxLvl"].num() +
         ascend * tables().row("CardQuality", row["quality"])["ascendSkillLvl"].num();
}

Value skillsOf(const Value& row, const CardLevels& levels) {
  const Value upgrade = tables().row("Upgrade", levels.upgrade), skills = Value::list();
  const double maxLevel = highestSkillLevel(row, levels.upgrade, levels.ascend);
  for (const Value& sid : row["skill"].items()) {
    const bool isOpen = static_cast<double>(skills.size()) < upgrade["skillUnlock"].num();
    skills.push({{"sid", sid},
                 {"lvl", isOpen ? std::clamp<double>(levels.skillLv, 1, maxLevel) : 0},
                 {"isOpen", isOpen},
                 {"skillMaxLvl", maxLevel}});
  }
  return skills;
}

}  // namespace

Value makeCardRecord(int pcid, const std::string& cid, const CardLevels& levels) {
  const Value row = tables()["Card"][cid];
  if (row.isAbsent()) throw std::invalid_argument("no card " + cid);
  if (levels.lvl > levelLimitOf({{"cid", cid}, {"upgrade", levels.upgrade}}))
    throw std::invalid_argument(cid + " can't be at level " + std::to_string(levels.lvl) + " with " +
                                std::to_string(levels.upgrade) + " upgrades");
  const EquipmentSet equipmentSet = equipmentSetOf(row, levels);
  const Value equips = equipsOf(cid, equipmentSet);
  return {{"pcid", pcid},
          {"cid", cid},
          {"lvl", levels.lvl},
          {"exp", tables().row("CardLevel", levels.lvl)["cumCardExp"]},
          {"upgrade", levels.upgrade},
          {"ascend", levels.ascend},
          {"lock", 0},
          {"skillPoint", 0},
          {"c_t", firstCardCreatedAt + secondsPerHour * pcid},
          {"equips", equips},
          {"skills", skillsOf(row, levels)},
          {"paster", Value::list()},
          {"medals", Value::list()},
          {"eqsAttr", gainsFromEquipment(row, equips, equipmentSet)},
          {"upAttr", sides::upgradeGains(tables(), row, levels.upgrade, levels.ascend)},
          {"advanceAttr", Value::record()},
          {"consumePotent", 0},
          {"ascendPriceUp", 0},
          {"freeAdvance", 0}};
}

Value qualityRowOf(const Value& card) {
  return tables().row("CardQuality", tables()["Card"][card["cid"]]["quality"]);
}

int levelLimitOf(const Value& card) {
  return std::min(qualityRowOf(card)["maxLvl"].toint(),
                  levelsUnlockedPerUpgrade * (card["upgrade"].toint() + 1));
}

Value makeEquipmentSlots(const Value& cid, int upgrade) {
  const Value slots = Value::list();
  for (const Value& slot : tables()["Card"][cid]["equipBase"][std::to_string(upgrade)].items())
    slots.push({{"slot", slot["slot"]},
                {"eid", slot["eid"]},
                {"isEquip", false},
                {"priceUp", tables().row("Equipment", slot["eid"])["priceUp"]}});
  return slots;
}

bool hasMaxLevelAndUpgrades(const Value& card) {
  const Value qualityRow = qualityRowOf(card);
  return card["lvl"].num() >= qualityRow["maxLvl"].num() &&
         card["upgrade"].num() >= qualityRow["upgrade"].num();
}

bool canTrainAttributes(const Value& card) {
  return qualityRowOf(card)["train"].num() == 1 &&
         card["upgrade"].num() >= upgradesNeededForAttributeTraining;
}

double salePriceOf(const Value& card) {
  double price = tables()["Card"][card["cid"]]["price"].num() + card["consumePotent"].num() +
                 card["ascendPriceUp"].num();
  for (const Value& slot : card["equips"].items()) price += slot["priceUp"].num();
  for (const Value& skill : card["skills"].items()) {
    const bool isCounted =
        skill["isOpen"].isTruthy() && (!skill.has("ptid") || skill["skillValid"].isTruthy());
    const int level = skill["lvl"].toint() + skill["plvl"].toint() + skill["mlvl"].toint();
    if (isCounted) price += tables()["Skills"][skill["sid"].text()]["priceUp" + std::to_string(level)].num();
  }
  return price;
}

void updateSkillLevels(const Value& card) {
  const double maxLevel =
      highestSkillLevel(tables()["Card"][card["cid"]], card["upgrade"].toint(), card["ascend"].toint());
  double stickerLevels = 0;
  for (const Value& sticker : card["paster"].items())
    if (sticker["type"] == PasterMainType::Honor) stickerLevels += sticker["skillLv"].num();
  const Value medalLevels = Value::record();
  for (const Value& medal : card["medals"].items())
    for (const auto& [sid, levels] : medal["skill"].entries()) medalLevels.add(sid, levels.num());
  for (const Value& skill : card["skills"].items()) {
    // A skill from a sticker can be above `maxLevel`
    skill.set("skillMaxLvl", std::max(maxLevel, skill["lvl"].num()));
    skill.set("plvl", stickerLevels);
    skill.set("mlvl", medalLevels[skill["sid"]].num());
  }
}

}  // namespace club
