#include "game/card/CardStrength.h"

#include <algorithm>
#include <string>

#include "core/Tables.h"
#include "game/card/CardPartners.h"
#include "libs/Number.h"
#include "rules/CardGrowth.h"
#include "rules/TableConstants.h"

namespace club {
namespace {

struct Skill {
  Value record, row;
  bool isFromSticker = record.has("ptid");
  bool isInEffect = !isFromSticker || record["skillValid"].num() == 1;
  bool isLearned = record["isOpen"].isTruthy() && record["lvl"].num() >= 1;
  int type = row["type"].toint();

  bool raisesAttributes(const CardModel& card) const {
    if (type == SkillType::EVENT || !isLearned || !isInEffect) return false;
    return isFromSticker || type != SkillType::PARTNER || isPartnerSkillActive(card, row);
  }
  bool showsInMatch() const { return type == SkillType::EVENT && isInEffect && (isFromSticker || isLearned); }
  bool addsToValue() const { return isLearned && isInEffect; }
  int level(bool withMedals) const {
    return Value(record["lvl"].num() + record["plvl"].num() + (withMedals ? record["mlvl"].num() : 0))
        .toint();
  }
};

std::vector<Skill> knownSkills(const CardModel& card) {
  const Value rows = tables()["Skills"];
  std::vector<Skill> skills;
  skills.reserve(card.getSkills().size());
  for (const Value& record : card.getSkills().items())
    if (const Value row = rows[record["sid"]]; row.isRecord()) skills.push_back({record, row});
  return skills;
}

// The last level in the table also applies to all higher levels.
Value stepOf(const Value& skill, const char* series, int level) {
  return skill[series + std::to_string(std::min(level, valuesPerSeries))];
}

double sumOf(const CardStrength& strength, std::span<const std::string_view> attributes) {
  double sum = 0;
  for (const std::string_view attribute : attributes) sum += strength.getAbility(attribute).sum();
  return sum;
}

}  // namespace

std::span<const std::string_view> attributeNamesOf(const CardModel& card) {
  if (card.isGKPlayer()) return GoalKeeperAttribute;
  return NormalPlayerAttribute;
}

CardStrength::CardStrength(CardModel card, Medals medals)
    : card_(std::move(card)),
      upgradeGains_(card_.record["upAttr"]),
      equipmentGains_(card_.record["eqsAttr"]),
      trainingGains_(card_.record["advanceAttr"]),
      levelsGained_(card_.getLevel() - 1),
      chemistryBonus_(chemistryBonusPerAttribute(card_)) {
  const bool withMedals = medals == Medals::Worn;
  if (withMedals) medalGains_ = getCombinedMedalEffects(card_);
  for (const Skill& skill : knownSkills(card_)) {
    if (skill.showsInMatch())
      skillBonusBasisPoints_ += stepOf(skill.row, "power", skill.level(withMedals)).num();
    if (!skill.raisesAttributes(card_)) continue;
    if (skillGains_.isAbsent()) skillGains_ = Value::record();
    for (const auto& [attribute, gain] : stepOf(skill.row, "lvl", skill.level(withMedals)).entries())
      skillGains_.add(attribute, gain.num());
  }
  for (const auto& [sid, level] : medalGains_.bless.entries())
    skillBonusBasisPoints_ += stepOf(tables()["Skills"][sid], "power", level.toint()).num();
}

Ability CardStrength::exactAbility(std::string_view attribute) const {
  const double factor = 1 + medalGains_.extraAttribute[attribute].num();
  const double main = card_.row[attribute].num() +
                      levelsGained_ * gainPerLevel(attribute, card_.row["grouthType"].text()) +
                      upgradeGains_[attribute].num() + medalGains_.baseAttribute[attribute].num() +
                      skillGains_[attribute].num() + chemistryBonus_;
  return {main * factor, equipmentGains_[attribute].num() * factor, trainingGains_[attribute].num() * factor};
}

Ability CardStrength::getAbility(std::string_view attribute) const {
  if (!card_.row.has(attribute)) return {};
  Ability ability = exactAbility(attribute);
  // After the last upgrade, equipment adds to power, but not to attributes.
  if (!card_.hasUpgradesLeft()) ability.equip = 0;
  if (!medalGains_.extraAttribute.has(attribute)) return ability;
  return {roundedDown(ability.main), roundedDown(ability.equip), roundedDown(ability.train)};
}

double CardStrength::getPower() const {
  double sum = 0;
  for (const std::string_view attribute : attributeNamesOf(card_)) sum += exactAbility(attribute).sum();
  return getPowerByAttribute(sum);
}

double CardStrength::getPowerByAttribute(double sum) const {
  return roundedDown(sum * (1 + skillBonusBasisPoints_ / 10000));
}

double getPower(const CardModel& card) { return CardStrength(card).getPower(); }
double getPowerWithoutMedals(const CardModel& card) {
  return CardStrength(card, CardStrength::Medals::None).getPower();
}
double getGoalkeepingPower(const CardModel& card) { return sumOf(CardStrength(card), GoalKeeperAttribute); }

double getValue(const CardModel& card) {
  double value = card.row["price"].num() + card.getUsedPotential() + card.record["ascendPriceUp"].num();
  for (const Value& slot : card.getEquips().items()) value += slot["priceUp"].num();
  for (const Skill& skill : knownSkills(card))
    if (skill.addsToValue()) value += skill.row["priceUp" + std::to_string(skill.level(true))].num();
  return value;
}

}  // namespace club
