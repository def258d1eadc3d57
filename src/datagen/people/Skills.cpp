// The skills of cards and medals
#include <algorithm>
#include <cmath>
#include <cstdlib>
#include <map>

#include "datagen/people/PartnerGroups.h"
#include "datagen/people/Tables.h"
#include "rules/Attributes.h"
#include "rules/TableConstants.h"
#include "sides/Strength.h"

namespace club::datagen {
using namespace sides;

namespace {

// A series lists the `values` of all levels, or calculates them as `factor` * (level + `offset`).
const Value valueSteps = {{"factor", 50000}};  // added to a card's sale price per skill level
const Value powerSteps = {{"factor", powerPerSkillLevel}, {"offset", skillLevelOffset}};
constexpr int topMedalPower = 5000, topMedalLevel = 15;
constexpr int attributeOffset = 10;
constexpr const char* chemistryIcon = "Z08";

double tidy(double number) { return std::round(number * 1e12) / 1e12; }

Value percentSeries(const Value& effect) {
  if (effect.has("values")) return {{"values", effect["values"]}, {"text", true}};
  const double first = effect["first"].num(), step = (effect["last"].num() - first) / (valuesPerSeries - 1);
  const double offset = tidy(first / step - 1);
  Value series = {{"factor", tidy(100 * step)}};
  if (offset != 0) series.set("offset", offset);
  series.set("text", true);
  return series;
}

Value medalPower() {
  Value steps = Value::list();
  for (int level = 1; level <= topMedalLevel; ++level)
    steps.push(topMedalPower * level / topMedalLevel / 10 * 10);  // a multiple of 10
  return {{"values", steps}};
}

int typeOf(const Value& skill) {
  if (skill.has("raises")) return SkillType::ATTRIBUTE;
  return skill["id"].text().front() == 'M' ? SkillType::MEDAL : SkillType::EVENT;
}

Value familyRow(const Value& skill) {
  const int type = typeOf(skill);
  Value templates = Value::list(), levels = Value::list();
  for (const Value& effect : skill["effects"].items()) {
    templates.push(effect["text"]);
    levels.push(percentSeries(effect));
  }
  if (type == SkillType::ATTRIBUTE) {
    levels = Value::record();
    for (const Value& attribute : skill["raises"].items())
      levels.set(attribute.text(), {{"factor", skill["factor"]}, {"offset", attributeOffset}});
  }
  Value row = {{"skillID", skill["id"]},
               {"skillName", skill["name"]},
               {"type", type},
               {"desc", skill["desc"]},
               {"desc2", templates},
               {"desc3", skill["match"].text()},
               {"desc4", skill["counter"].text()},
               {"desc5", skill["positions"].text()},
               {"picIndex", skill["id"]},
               {"series",
                {{"lvl", levels},
                 {"power", type == SkillType::MEDAL ? medalPower() : powerSteps},
                 {"priceUp", valueSteps}}}};
  if (type == SkillType::MEDAL) row.set("isMedalSkill", 1);
  return row;
}

std::string partnerOf(const PartnerGroup& group, size_t owner, int quality) {
  std::string best;
  int minDifference = 100;
  for (size_t step = 1; step < group.people.size(); ++step) {
    const CollectibleFootballer& other = *group.people[(owner + step) % group.people.size()];
    for (const int otherQuality : other.qualities)
      if (otherQuality >= minQualityForChemistrySkill && std::abs(otherQuality - quality) < minDifference) {
        minDifference = std::abs(otherQuality - quality);
        best = other.cardId(otherQuality);
      }
  }
  return best;
}

class PartnerNames {
 public:
  explicit PartnerNames(Value lists) : lists_(std::move(lists)) {}

  std::string nameOf(const Value& card, const Value& partner) {
    const std::string a = card["baseID"].text(), b = partner["baseID"].text();
    std::string& name = chosenNames_[std::minmax(a, b)];
    if (name.empty()) {
      std::string lines = lineOf(card) + "-" + lineOf(partner);
      if (!lists_.has(lines)) lines = lineOf(partner) + "-" + lineOf(card);
      const Value list = lists_[lines];
      size_t& useCount = useCounts_[lines];
      name = list[useCount % list.size()].text();
      ++useCount;
    }
    return name;
  }

 private:
  Value lists_;
  std::map<std::string, size_t> useCounts_;
  std::map<std::pair<std::string, std::string>, std::string> chosenNames_;

  static std::string lineOf(const Value& card) { return card["mainPosition"].text().substr(0, 2); }
};

Value chemistryRow(const Value& card, const Value& partner, const std::string& name) {
  Value levels = Value::record();
  const bool isGoalkeeper = card["position"][0].text() == "GK";
  for (const std::string_view attribute : isGoalkeeper ? GoalKeeperAttribute : NormalPlayerAttribute)
    levels.set(attribute, {{"factor", card["quality"].num() - 2}, {"offset", 4}});
  return {{"cardID", card["ID"]},
          {"cardID2", partner["ID"]},
          {"desc", "Raises his own abilities while he and " + partner["name2"].text() +
                       " are both in the starting line-up or among the substitutes."},
          {"picIndex", chemistryIcon},
          {"type", SkillType::PARTNER},
          {"skillName", name},
          {"series", {{"lvl", levels}, {"priceUp", valueSteps}}}};
}

Value skillsOfType(World& world, int type) {
  Value table = Value::record();
  for (const auto& [id, skill] : world.table("Skills").entries())
    if (skill["type"].num() == type) table.set(id, skill);
  return table;
}

}  // namespace

Value makeSkillsTable(World& world, Rng&) {
  Value table = Value::record();
  for (const Value& skill : world.list("FamilySkills").items()) table.set(skill["id"], familyRow(skill));

  const Value cards = world.table("Card");
  PartnerNames names(world.list("PartnerNames"));
  std::map<std::string, Value> chemistry;
  for (const PartnerGroup& group : partnerGroups(world))
    for (size_t i = 0; i < group.people.size(); ++i)
      for (const int quality : group.people[i]->qualities) {
        if (quality < minQualityForChemistrySkill) continue;
        const Value card = cards[group.people[i]->cardId(quality)],
                    partner = cards[partnerOf(group, i, quality)];
        chemistry[chemistrySkillId(card["ID"].text())] =
            chemistryRow(card, partner, names.nameOf(card, partner));
      }
  for (const auto& [id, row] : chemistry) table.set(id, row);
  return table;
}

Value makeMatchEventSkillTable(World& world, Rng&) { return skillsOfType(world, SkillType::EVENT); }

Value makeMedalSkillTable(World& world, Rng&) { return skillsOfType(world, SkillType::MEDAL); }

}  // namespace club::datagen
