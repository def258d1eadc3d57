// Turns an account's line-up into a team for the match simulator.
#include <algorithm>
#include <string>

#include "libs/Number.h"
#include "rules/GameRules.h"
#include "rules/KeyRoles.h"
#include "rules/TableConstants.h"
#include "sides/Attributes.h"
#include "sides/LineUps.h"
#include "sides/TypicalCards.h"

namespace club::sides {
namespace {

void add(const Value& sums, const Value& gains) {
  for (const auto& [name, gain] : gains.entries()) sums.add(name, gain.num());
}

int levelOf(const Value& skill) {
  // A skill with a `ptid` comes from a sticker. Of several monthly stickers, only one is valid.
  const bool isActive = skill.has("ptid") ? skill["skillValid"].num() == 1
                                          : skill["isOpen"].isTruthy() && skill["lvl"].num() >= 1;
  if (!isActive) return 0;
  return std::min(skill["lvl"].toint() + skill["plvl"].toint() + skill["mlvl"].toint(), valuesPerSeries);
}

struct Squad {
  StaticTables& tables;
  const Value cards, partnerBonuses = bonusesToPartners(cards), cardsInTeam = Value::record();

  Squad(StaticTables& allTables, const Value& team, const Value& allCards)
      : tables(allTables), cards(allCards) {
    for (const char* seats : {"init", "rep"})
      for (const auto& [position, pcid] : team[seats].entries())
        if (const Value card = find(pcid); card.isRecord()) cardsInTeam.set(card["cid"], true);
  }

  Value find(const Value& pcid) const {
    const auto& list = cards.elements();
    const auto found = std::ranges::find(list, pcid, [](const Value& card) { return card["pcid"]; });
    return found == list.end() ? Value() : *found;
  }

  double chemistryOf(const Value& cid) const {
    double sum = 0;
    for (const Value& group : tables["PlayerChemical"][cid].items()) {
      double gain = group["chemicalBonus"].num();
      bool isComplete = true;
      for (const Value& partner : group["cids"].items()) {
        if (partner == "" || partner == cid) continue;
        isComplete &= partnerBonuses.has(partner);
        gain += partnerBonuses[partner].num();
      }
      if (isComplete) sum += gain;
    }
    return sum;
  }

  void addSkills(const Value& gains, const Value& card) const {
    for (const Value& skill : card["skills"].items()) {
      const Value row = tables["Skills"][skill["sid"]];
      const bool isEffective = row["type"] == SkillType::ATTRIBUTE ||
                               (row["type"] == SkillType::PARTNER && cardsInTeam.has(row["cardID2"]));
      if (const int level = levelOf(skill); isEffective && level > 0)
        add(gains, row["lvl" + std::to_string(level)]);
    }
  }

  Value abilities(const Value& card) const {
    const Value row = tables["Card"][card["cid"]], gains = Value::record(), extra = Value::record();
    add(gains, card["upAttr"]);
    for (const Value& medal : card["medals"].items()) {
      add(gains, medal["baseAttribute"]);
      add(extra, medal["extraAttribute"]);
    }
    addSkills(gains, card);
    const double chemistry = chemistryOf(card["cid"]);
    const Value sums = attributesAtLevel(row, card["lvl"].num(), gains);
    for (const auto& [name, attribute] : sums.entries()) {
      double sum = 0;
      for (const double value :
           {attribute.num() + chemistry, card["eqsAttr"][name].num(), card["advanceAttr"][name].num()})
        sum += roundedDown(value * (1 + extra[name].num()));
      sums.set(name, sum);
    }
    return toMatchAbilities(sums);
  }

  Value rolesOf(const Value& row) const {
    const Value roles = Value::list();
    for (const Value& code : row["position"].items())
      for (const Value& position : tables["Letter2NumPos"][code]["pos"].items()) roles.push(position.num());
    return roles;
  }

  Value skills(const Value& card) const {
    const Value skills = Value::record();
    for (const Value& skill : card["skills"].items())
      if (const int level = levelOf(skill);
          level > 0 && tables["Skills"][skill["sid"]]["type"] == SkillType::EVENT)
        skills.set(skill["sid"], level);
    for (const Value& medal : card["medals"].items()) add(skills, medal["bless"]);
    return skills;
  }
};

}  // namespace

Value bonusesToPartners(const Value& cards) {
  const Value bonuses = Value::record();
  for (const Value& card : cards.items()) {
    const double bonus = partnerBonus(card["upgrade"].num(), card["ascend"].num());
    bonuses.set(card["cid"], std::max(bonuses[card["cid"]].num(), bonus));
  }
  return bonuses;
}

Value makeAccountSide(StaticTables& tables, const Value& team, const Value& cards) {
  const Squad squad(tables, team, cards);
  const Value athletes = Value::list(), side = {{"formation", team["formationID"]}, {"athletes", athletes}};
  if (team["tactics"].isRecord()) side.set("tactics", team["tactics"].clone());
  for (const char* seats : {"init", "rep"})
    for (const auto& [position, pcid] : team[seats].entries()) {
      const Value card = squad.find(pcid), row = tables["Card"][card["cid"]];
      if (!card.isRecord()) continue;
      athletes.push({{"name", row["name2"]},
                     {"cid", row["ID"]},
                     {"role", position.num()},
                     {"adeptRole", squad.rolesOf(row)},
                     {"foot", row["foot"]},
                     {"abilities", squad.abilities(card)},
                     {"skills", squad.skills(card)}});
      for (const team::KeyRole& role : team::keyRoles)
        if (team[role.field] == pcid) side.set(role.field, position.num());
    }
  return side;
}

}  // namespace club::sides
