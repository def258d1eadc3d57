#include "datagen/opponents/Lineups.h"

#include <algorithm>

#include "datagen/opponents/Growth.h"
#include "datagen/opponents/Strength.h"
#include "datagen/people/Attributes.h"

namespace club::datagen {
namespace {

constexpr int userFormation = 10;

double sumOf(const Value& attributes) {
  double sum = 0;
  for (const auto& [name, value] : attributes.entries()) sum += value.num();
  return sum;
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

}  // namespace

Value matchBetween(const Value& player, const Value& opponent, const Value& baseInfo) {
  player.set("role", "Attack");
  player.set("field", "north");
  opponent.set("role", "Defend");
  opponent.set("field", "south");
  return {{"baseInfo", baseInfo}, {"player", player}, {"opponent", opponent}};
}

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

}  // namespace club::datagen
