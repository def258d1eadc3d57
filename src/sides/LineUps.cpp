#include "sides/LineUps.h"

#include <algorithm>

#include "rules/AccountConstants.h"
#include "rules/KeyRoles.h"
#include "sides/Attributes.h"
#include "sides/Strength.h"
#include "sides/TypicalCards.h"

namespace club::sides {
namespace {

constexpr int userFormation = 10;  // 4-4-2

double sumOf(const Value& attributes) {
  double sum = 0;
  for (const auto& [name, value] : attributes.entries()) sum += value.num();
  return sum;
}

// The ids of chemistry skills are longer than three characters.
bool isMatchSkill(const Value& skill) { return skill.text().size() == 3; }

Value skillsOf(const Value& card, double count, const Value& level) {
  Value skills = Value::record();
  if (level.num() == 0) return skills;
  for (size_t i = 0; i < card["skill"].size() && i < count; ++i)
    if (isMatchSkill(card["skill"][i])) skills.set(card["skill"][i], level);
  return skills;
}

double bestOf(const Value& abilities) {
  double best = 0;
  for (const auto& [name, value] : abilities.entries()) best = std::max(best, value.num());
  return best;
}

double meritOf(const Value& athlete, const team::KeyRole& role) {
  const Value abilities = athlete["abilities"], level = athlete["skills"][role.skill];
  constexpr double levelWeight = 1e9;  // abilities count only if the skill levels are equal
  if (!role.ability) return level.num() * levelWeight + sumOf(abilities);
  // Most set-piece skills improve the taker's best ability.
  return level.num() > 0 ? bestOf(abilities) : abilities[role.ability].num();
}

}  // namespace

Value makeMatchSetup(const Value& player, const Value& opponent, const Value& baseInfo) {
  player.set("role", "Attack");
  player.set("field", "north");
  opponent.set("role", "Defend");
  opponent.set("field", "south");
  return {{"baseInfo", baseInfo}, {"player", player}, {"opponent", opponent}};
}

void chooseCaptainAndTakers(const Value& side) {
  for (const team::KeyRole& role : team::keyRoles) {
    double maxMerit = 0;
    for (const Value& athlete : side["athletes"].items()) {
      const double merit = meritOf(athlete, role);
      if (athlete["role"].num() >= benchSlots.front() || merit <= maxMerit) continue;
      maxMerit = merit;
      side.set(role.field, athlete["role"]);
    }
  }
}

Value makeComputerSide(StaticTables& tables, const Value& row) {
  const Value team = tables.row("NPCTeamCard", row["settingID"]);
  Value side = {{"name", row["teamName"]}, {"formation", team["formationID"]}};
  for (const team::KeyRole& role : team::keyRoles) side.set(role.field, team[role.field]);
  const Value athletes = Value::list();
  for (const auto& [id, member] : team["members"].entries()) {
    const Value card = tables.row("NPCCard", id);
    athletes.push({{"name", card["name2"]},
                   {"cid", id},
                   {"number", member["number"]},
                   {"role", member["position"]},
                   {"abilities", toMatchAbilities(card, row["difficulty"].num() / 100)},
                   {"skills", skillsOf(card, row["skillNumber"].num(), row["skillLv"])}});
  }
  side.set("athletes", athletes);
  return side;
}

Value makeTypicalSide(StaticTables& tables, int chapter, double power, Rng& rng) {
  const TypicalCard& typicalCard = typicalCardAt(chapter);
  const Value positions = tables.row("Formation", userFormation)["posArray"];
  const Value athletes = Value::list();
  double totalStrength = 0;
  for (const Value& position : positions.items()) {
    const Value card = randomCard(tables, tables["Num2LetterPos"][position], typicalCard.quality, rng);
    const Value gains = upgradeGains(tables, card, typicalCard.upgrades, typicalCard.ascensions),
                attributes = attributesAtLevel(card, typicalCard.level, gains),
                skills = skillsOf(card, typicalCard.upgrades, typicalCard.skillLv);
    totalStrength += sumOf(attributes) * skillFactor(static_cast<int>(skills.size()), typicalCard.skillLv);
    athletes.push(
        {{"name", card["name2"]}, {"role", position.num()}, {"abilities", attributes}, {"skills", skills}});
  }
  for (const Value& athlete : athletes.items())
    athlete.set("abilities", toMatchAbilities(athlete["abilities"], power / totalStrength));
  const Value side = {{"name", "User"}, {"formation", userFormation}, {"athletes", athletes}};
  chooseCaptainAndTakers(side);
  return side;
}

}  // namespace club::sides
