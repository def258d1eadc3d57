#include "trial/SampleCard.h"

#include <algorithm>
#include <stdexcept>

#include "core/GameRules.h"
#include "core/TableConstants.h"
#include "core/Tables.h"
#include "libs/Durations.h"
#include "sides/Growth.h"

namespace club {
namespace {

constexpr double firstDay = 1'700'000'000;

// A card's current set of equipment. Each upgrade except the last starts a new set. After the last upgrade,
// the card wears the whole set, and `upAttr` already includes the set's attributes.
struct Stage {
  int number;  // from 1
  bool complete;
};

Stage stageOf(const Value& row, const CardLevels& growth) {
  const int last = tables().row("CardQuality", row["quality"])["upgrade"].toint();
  return {std::min(growth.upgrade + 1, last), growth.upgrade >= last};
}

Value equipsOf(const Value& row, const Stage& stage) {
  const Value equips = Value::list(), plan = row["equipBase"][std::to_string(stage.number)];
  for (size_t i = 0; i < plan.size(); ++i)
    equips.push({{"slot", plan[i]["slot"]},
                 {"eid", plan[i]["eid"]},
                 {"isEquip", stage.complete || i < plan.size() / 2},
                 {"priceUp", tables().row("Equipment", plan[i]["eid"])["priceUp"]}});
  return equips;
}

Value gainsOfWorn(const Value& row, const Value& equips, const Stage& stage) {
  const Value gains = Value::record();
  if (stage.complete) return gains;
  for (const Value& worn : equips.items()) {
    if (!worn["isEquip"].isTrue()) continue;
    const Value grid = tables().row("Grid", row["grid"][worn["slot"]]);
    for (const auto& [attribute, gain] : grid["upgrade" + std::to_string(stage.number - 1)].entries())
      gains.add(attribute, gain.num());
  }
  return gains;
}

double highestSkillLevel(const Value& row, int upgrade, int ascend) {
  return tables().row("Upgrade", upgrade)["skillMaxLvl"].num() +
         ascend * tables().row("CardQuality", row["quality"])["ascendSkillLvl"].num();
}

Value skillsOf(const Value& row, const CardLevels& growth) {
  const Value upgrade = tables().row("Upgrade", growth.upgrade), skills = Value::list();
  const double maxLevel = highestSkillLevel(row, growth.upgrade, growth.ascend);
  for (const Value& sid : row["skill"].items()) {
    const bool isOpen = static_cast<double>(skills.size()) < upgrade["skillUnlock"].num();
    skills.push({{"sid", sid},
                 {"lvl", isOpen ? std::clamp<double>(growth.skillLv, 1, maxLevel) : 0},
                 {"isOpen", isOpen},
                 {"skillMaxLvl", maxLevel}});
  }
  return skills;
}

}  // namespace

Value makeCardRecord(int pcid, const std::string& cid, const CardLevels& growth) {
  const Value row = tables()["Card"][cid];
  if (row.isAbsent()) throw std::invalid_argument("no card " + cid);
  const double most =
      std::min(tables().row("CardQuality", row["quality"])["maxLvl"].num(), 10.0 * (growth.upgrade + 1));
  if (growth.lvl > most)
    throw std::invalid_argument(cid + " can't be at level " + std::to_string(growth.lvl) + " with " +
                                std::to_string(growth.upgrade) + " upgrades");
  const Stage stage = stageOf(row, growth);
  const Value equips = equipsOf(row, stage);
  return {{"pcid", pcid},
          {"cid", cid},
          {"lvl", growth.lvl},
          {"exp", tables().row("CardLevel", growth.lvl)["cumCardExp"]},
          {"upgrade", growth.upgrade},
          {"ascend", growth.ascend},
          {"lock", 0},
          {"skillPoint", 0},
          {"c_t", firstDay + secondsPerHour * pcid},
          {"equips", equips},
          {"skills", skillsOf(row, growth)},
          {"paster", Value::list()},
          {"medals", Value::list()},
          {"eqsAttr", gainsOfWorn(row, equips, stage)},
          {"upAttr", sides::upgradeGains(tables(), row, growth.upgrade, growth.ascend)},
          {"advanceAttr", Value::record()},
          {"consumePotent", 0},
          {"ascendPriceUp", 0},
          {"freeAdvance", 0}};
}

bool isFullyDeveloped(const Value& card) {
  const Value qualityRow = tables().row("CardQuality", tables()["Card"][card["cid"]]["quality"]);
  return card["lvl"].num() >= qualityRow["maxLvl"].num() &&
         card["upgrade"].num() >= qualityRow["upgrade"].num();
}

bool canTrainAttributes(const Value& card) {
  const Value quality = tables().row("CardQuality", tables()["Card"][card["cid"]]["quality"]);
  return quality["train"].num() == 1 && card["upgrade"].num() >= upgradesNeededForAttributeTraining;
}

double salePriceOf(const Value& card) {
  double price = tables()["Card"][card["cid"]]["price"].num() + card["consumePotent"].num() +
                 card["ascendPriceUp"].num();
  for (const Value& slot : card["equips"].items()) price += slot["priceUp"].num();
  for (const Value& skill : card["skills"].items()) {
    const bool counts = skill["isOpen"].isTrue() && (!skill.has("ptid") || skill["skillValid"].isTrue());
    const int level = skill["lvl"].toint() + skill["plvl"].toint() + skill["mlvl"].toint();
    if (counts) price += tables()["Skills"][skill["sid"].text()]["priceUp" + std::to_string(level)].num();
  }
  return price;
}

void updateSkillLevels(const Value& card) {
  const double most =
      highestSkillLevel(tables()["Card"][card["cid"]], card["upgrade"].toint(), card["ascend"].toint());
  double ofStickers = 0;
  for (const Value& sticker : card["paster"].items())
    if (sticker["type"] == PasterMainType::Honor) ofStickers += sticker["skillLv"].num();
  const Value ofMedals = Value::record();
  for (const Value& medal : card["medals"].items())
    for (const auto& [sid, levels] : medal["skill"].entries()) ofMedals.add(sid, levels.num());
  for (const Value& skill : card["skills"].items()) {
    // Before the card's first upgrade, `most` is 0, but a skill from a sticker already has a level
    skill.set("skillMaxLvl", std::max(most, skill["lvl"].num()));
    skill.set("plvl", ofStickers);
    skill.set("mlvl", ofMedals[skill["sid"]].num());
  }
}

}  // namespace club
