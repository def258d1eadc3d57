#include "datagen/opponents/Lineups.h"

#include <algorithm>

#include "datagen/opponents/Growth.h"
#include "datagen/opponents/Strength.h"
#include "datagen/people/Attributes.h"

namespace club::datagen {
namespace {

constexpr int userFormation = 10;

// What a level adds to the attributes of each set, in their order.
constexpr Shares attack = {1, 2, 2, 0, 0}, defence = {1, 0, 0, 2, 2}, keeping = {1, 1, 1, 1, 1};

// With what its level adds to the gains that it has had.
Value grownAttributes(const Value& card, double cardLevel, const Value& gains) {
  const bool keeps = card["position"][0].text() == "GK";
  const Shares& level = keeps ? keeping : card["grouthType"].text() == "A" ? attack : defence;
  Value all = Value::record();
  for (int i = 0; i < attributeCount; ++i) {
    const char* name = (keeps ? keeperAttributes : outfieldAttributes)[i];
    all.set(name, gains[name].num() + card[name].num() + (cardLevel - 1) * level[i]);
  }
  return all;
}

double sumOf(const Value& attributes) {
  double sum = 0;
  for (const auto& [name, value] : attributes.entries()) sum += value.num();
  return sum;
}

// The match wants all ten.
Value abilitiesOf(const Value& attributes, double factor) {
  Value abilities = Value::record();
  for (const auto& set : {outfieldAttributes, keeperAttributes})
    for (const char* name : set) abilities.set(name, std::max(attributes[name].num() * factor, 1.0));
  return abilities;
}

// Chemistry does nothing in a match by itself.
bool playsInMatch(const Value& skill) { return skill.text().size() == 3; }

// His first ones; at level 0 he has none yet.
Value skillsOf(const Value& card, double count, const Value& level) {
  Value skills = Value::record();
  if (level.num() == 0) return skills;
  for (size_t i = 0; i < card["skill"].size() && i < count; ++i)
    if (playsInMatch(card["skill"][i])) skills.set(card["skill"][i], level);
  return skills;
}

// As a card's record has them
Value attributesOf(const Value& card, const Value& record) {
  const Value gains = Value::record();
  for (const char* from : {"upAttr", "eqsAttr", "advanceAttr"})
    for (const auto& [name, gain] : record[from].entries()) gains.set(name, gains[name].num() + gain.num());
  return abilitiesOf(grownAttributes(card, record["lvl"].num(), gains), 1);
}

Value skillsOf(const Value& record) {
  Value skills = Value::record();
  for (const Value& skill : record["skills"].items())
    if (playsInMatch(skill["sid"]) && skill["lvl"].num() > 0) skills.set(skill["sid"], skill["lvl"]);
  return skills;
}

}  // namespace

Value computerSide(StaticTables& tables, const Value& row) {
  const Value team = tables.row("NPCTeamCard", row["settingID"]);
  Value side = {{"name", row["teamName"]}, {"formation", team["formationID"]}};
  for (const char* taker : takers) side.set(taker, team[taker]);
  const Value athletes = Value::list();
  for (const auto& [id, member] : team["members"].entries()) {
    const Value card = tables.row("NPCCard", id);
    athletes.push({{"name", card["name2"]},
                   {"cid", id},
                   {"number", member["number"]},
                   {"role", member["position"]},
                   {"abilities", abilitiesOf(card, row["difficulty"].num() / 100)},
                   {"skills", skillsOf(card, row["skillNumber"].num(), row["skillLv"])}});
  }
  side.set("athletes", athletes);
  return side;
}

Value userSide(StaticTables& tables, int chapter, double power, Rng& rng) {
  const Growth& growth = growthAt(chapter);
  const Value positions = tables.row("Formation", userFormation)["posArray"];
  const Value athletes = Value::list();
  double own = 0;  // power as the cards make it
  for (const Value& position : positions.items()) {
    const Value card = cardFor(tables, tables["Num2LetterPos"][position], growth.quality, rng);
    const Value gains = upgradeGains(tables, card, growth.upgrades, growth.ascends),
                attributes = grownAttributes(card, growth.level, gains),
                skills = skillsOf(card, growth.upgrades, growth.skillLv);
    own += sumOf(attributes) * skillFactor(static_cast<int>(skills.size()), growth.skillLv);
    athletes.push(
        {{"name", card["name2"]}, {"role", position.num()}, {"abilities", attributes}, {"skills", skills}});
  }
  for (const Value& athlete : athletes.items())
    athlete.set("abilities", abilitiesOf(athlete["abilities"], power / own));
  const double striker = positions[0].num(), maker = positions[3].num();
  return {{"name", "User"},      {"formation", userFormation}, {"captain", maker},
          {"corner", maker},     {"freeKickPass", maker},      {"freeKickShoot", striker},
          {"spotKick", striker}, {"athletes", athletes}};
}

Value accountSide(StaticTables& tables, const Value& team, const Value& cards) {
  const Value athletes = Value::list(), side = {{"formation", team["formationID"]}, {"athletes", athletes}};
  if (team["tactics"].isRecord()) side.set("tactics", team["tactics"]);
  for (const char* seats : {"init", "rep"})
    for (const auto& [position, pcid] : team[seats].entries()) {
      const auto& all = cards.elements();
      const auto record = std::ranges::find(all, pcid, [](const Value& one) { return one["pcid"]; });
      if (record == all.end()) continue;
      const Value card = tables["Card"][(*record)["cid"]];
      athletes.push({{"name", card["name2"]},
                     {"cid", card["ID"]},
                     {"role", position.num()},
                     {"abilities", attributesOf(card, *record)},
                     {"skills", skillsOf(*record)}});
      for (const char* taker : takers)
        if (team[taker] == pcid) side.set(taker, position.num());
    }
  return side;
}

}  // namespace club::datagen
