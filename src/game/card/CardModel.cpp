#include "game/card/CardModel.h"

#include <algorithm>

#include "core/Tables.h"
#include "game/team/PlayerTeamsModel.h"
#include "libs/Text.h"
#include "rules/GameRules.h"
#include "tessel/StoreKeys.h"

namespace club {
namespace {

struct Line {
  std::string_view code, line;
};
constexpr Line BriefPositionMap[] = {{"FL", "F"}, {"FC", "F"}, {"FR", "F"}, {"AMC", "M"},
                                     {"ML", "M"}, {"MC", "M"}, {"MR", "M"}, {"DMC", "M"},
                                     {"DL", "D"}, {"DC", "D"}, {"DR", "D"}, {"GK", "GK"}};

Value newCardRecord(const Value& row) {
  const Value equips = Value::list(), skills = Value::list();
  for (const Value& slot : row["equipBase"]["1"].items())
    equips.push({{"slot", slot["slot"]}, {"eid", slot["eid"]}, {"isEquip", false}});
  for (const Value& sid : row["skill"].items()) skills.push({{"sid", sid}, {"lvl", 0}, {"isOpen", false}});
  return {{"lvl", 1}, {"equips", equips}, {"skills", skills}};
}

double expAt(const Value& level) { return tables().row("CardLevel", level)["cumCardExp"].num(); }

}  // namespace

CardModel CardModel::owned(const Value& pcid, const Value& team) {
  const Value cards = stored::PlayerCardsByPcid.get();
  CardModel card = fromSquad({cards, team, {}}, pcid);
  card.owner = CardOwnershipType::SELF;
  return card;
}

CardModel CardModel::fromSquad(const Squad& squad, const Value& pcid) {
  const Value record = pcid.isRecord() ? pcid : squad.cards[pcid.text()];
  return {record, tables()["Card"][record["cid"]], squad, CardOwnershipType::OTHER};
}

CardModel CardModel::fromCatalogue(const Value& cid) {
  const Value row = tables()["Card"][cid.text()];
  return {newCardRecord(row), row, {stored::PlayerCardsByPcid.get(), {}, {}}, CardOwnershipType::NONE};
}

Value CardModel::getTeam() const {
  return isOperable() && squad.team.isAbsent() ? PlayerTeamsModel().getCurrentTeam() : squad.team;
}

Value CardModel::quality() const { return tables().row("CardQuality", row["quality"]); }

std::string CardModel::getBirthday() const {
  const Value parts = row["birthday"];
  if (parts.size() == 0) return "1990.10.06";
  return parts[0].text() + '.' + parts[1].text() + '.' + parts[2].text();
}

bool CardModel::plays(std::string_view code) const {
  for (const Value& position : getPosition().items())
    if (position == code) return true;
  return false;
}

std::vector<std::string> CardModel::getMainPositions() const {
  return split(row["mainPosition"].text(), "#");
}

std::vector<std::string> CardModel::getBriefPosition() const {
  std::vector<std::string> lines;
  for (const auto& [code, line] : BriefPositionMap)
    if (plays(code) && std::ranges::count(lines, line) == 0) lines.emplace_back(line);
  return lines;
}

int CardModel::getLevelLimit() const {
  return Value(std::min((getUpgrade() + 1.0) * levelsUnlockedPerUpgrade, quality()["maxLvl"].num())).toint();
}

double CardModel::getExpAtNextLevel() const { return expAt(canLevelUp() ? getLevel() + 1 : getLevel()); }

CardModel::Progress CardModel::getProgressWithExtraExp(double exp) const {
  const double maxExp = expAt(getLevelLimit()), sum = getExp() + exp;
  if (getExp() >= maxExp) return {getExp(), getLevelLimit()};
  return sum >= maxExp ? Progress{maxExp, getLevelLimit()} : Progress{sum, levelForExp(sum)};
}

int levelForExp(double exp) {
  int level = 1;
  while (tables()["CardLevel"].has(std::to_string(level + 1)) && expAt(level + 1) <= exp) ++level;
  return level;
}

double levelProgress(double exp, int level) {
  const Value next = tables().row("CardLevel", level + 1);
  const double neededExp = (next.isRecord() ? next : tables().row("CardLevel", level))["cardExp"].num();
  return neededExp > 0 ? std::clamp((exp - expAt(level)) / neededExp, 0.0, 1.0) : 0;
}

bool CardModel::canUpgrade() const {
  for (const Value& slot : getEquips().items())
    if (slot.has("isEquip") && !slot["isEquip"].isTruthy()) return false;
  return hasUpgradesLeft();
}

Value CardModel::getEquipAbilityPlus(const Value& slot) const {
  // After the last upgrade, the card keeps the equipment of this upgrade.
  const int step = hasUpgradesLeft() ? getUpgrade() : getUpgrade() - 1;
  for (const Value& worn : getEquips().items())
    if (worn["slot"].text() == slot.text())
      return tables().row("Grid", row["grid"][worn["slot"].num()])["upgrade" + std::to_string(step)];
  return Value::record();
}

bool CardModel::isRebornOpen() const {
  return getMaxAscensions() > 0 && getUpgrade() >= upgradesNeededForFirstAscension;
}
bool CardModel::isTrainOpen() const {
  return isTrainable() && getUpgrade() >= upgradesNeededForAttributeTraining;
}

double CardModel::getAbilityChange(std::string_view attribute) const {
  const Value change = record["advanceTmp"]["advanceAttr"][attribute];  // for example ["dec", 3]
  if (change[0] == "add") return change[1].num();
  return change[0] == "dec" ? -change[1].num() : 0;
}

int CardModel::getActivatedSkillAmount() const {
  int open = 0;
  for (const Value& skill : getSkills().items()) open += skill["isOpen"].isTruthy();
  return open;
}

int CardModel::getMaxSkillLevel(int ascensions) const {
  if (isStaticCard()) return 1;
  if (getUpgrade() <= 0) return 0;
  return Value(tables().row("Upgrade", getUpgrade())["skillMaxLvl"].num() +
               ascensions * quality()["ascendSkillLvl"].num())
      .toint();
}

int CardModel::getMaxSkillLevelWithAllUpgrades() const {
  return tables().row("Upgrade", getMaxUpgrades())["skillMaxLvl"].toint();
}

int CardModel::getMaxSkillLevelWithAllAscensions() const {
  return getMaxSkillLevelWithAllUpgrades() + getMaxAscensions() * quality()["ascendSkillLvl"].toint();
}

}  // namespace club
