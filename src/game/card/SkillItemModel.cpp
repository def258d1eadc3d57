#include "game/card/SkillItemModel.h"

#include <algorithm>

#include "core/Tables.h"
#include "libs/Text.h"
#include "rules/TableConstants.h"

namespace club {
namespace {

std::vector<std::string> splitList(const Value& text) {
  return text.text().empty() ? std::vector<std::string>() : split(text.text(), "#");
}

std::vector<std::string> namesOf(const Value& skills) {
  std::vector<std::string> names;
  for (const std::string& sid : splitList(skills)) names.push_back(SkillItemModel::fromId(sid).getName());
  return names;
}

}  // namespace

SkillItemModel SkillItemModel::fromRecord(const Value& record, int slot) {
  return {record, tables()["Skills"][record["sid"]], slot};
}
SkillItemModel SkillItemModel::fromId(const Value& sid) { return fromRecord({{"sid", sid}}); }

std::vector<SkillItemModel> skillsOf(const CardModel& card) {
  std::vector<SkillItemModel> skills;
  for (const Value& record : card.getSkills().items())
    skills.push_back(SkillItemModel::fromRecord(record, static_cast<int>(skills.size()) + 1));
  return skills;
}

Value SkillItemModel::getEffectPlus(int level) const {
  return row["lvl" + std::to_string(std::min(level, valuesPerSeries))];
}
std::vector<std::string> SkillItemModel::getCombinedSkillNames() const { return namesOf(row["desc3"]); }
std::vector<std::string> SkillItemModel::getCounteredSkillNames() const { return namesOf(row["desc4"]); }
std::vector<std::string> SkillItemModel::getPosition() const { return splitList(row["desc5"]); }

bool SkillItemModel::isEventSkill() const { return row["type"] == SkillType::EVENT; }
bool SkillItemModel::isPartnerSkill() const { return row["type"] == SkillType::PARTNER; }

int SkillItemModel::getSkillMaxLevel() const {
  return isOpen() && record.has("skillMaxLvl") ? record["skillMaxLvl"].toint() : 1;
}

int SkillItemModel::getRequiredUpgrades() const {
  for (int upgrade = 0; tables().row("Upgrade", upgrade).isRecord(); ++upgrade)
    if (tables().row("Upgrade", upgrade)["skillUnlock"] == slot) return upgrade;
  return 1;
}

bool SkillItemModel::isAtMaxLevelWithAllUpgrades(const CardModel& card) const {
  return getLevel() >= card.getMaxSkillLevelWithAllUpgrades() &&
         getLevel() >= card.getMaxSkillLevel(card.getAscensions());
}
bool SkillItemModel::isAtMaxLevelWithAllAscensions(const CardModel& card) const {
  return getLevel() >= card.getMaxSkillLevelWithAllAscensions();
}

}  // namespace club
