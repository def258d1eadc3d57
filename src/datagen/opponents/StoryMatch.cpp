#include "datagen/opponents/StoryMatch.h"

#include <algorithm>

#include "datagen/people/Attributes.h"

namespace club::datagen {
namespace {

Value abilitiesOf(const Value& card, double factor) {
  Value abilities = Value::record();
  for (const auto& set : {outfieldAttributes, keeperAttributes})
    for (const char* attribute : set) abilities.set(attribute, std::max(card[attribute].num() * factor, 1.0));
  return abilities;
}

Value skillsOf(const Value& card, const Value& row) {
  Value skills = Value::record();
  for (size_t i = 0; i < card["skill"].size() && i < row["skillNumber"].num(); ++i)
    skills.set(card["skill"][i], row["skillLv"]);
  return skills;
}

}  // namespace

Value computerSide(StaticTables& tables, const Value& row, double advantage) {
  const Value team = tables.row("NPCTeamCard", row["settingID"]);
  const double factor = advantage * row["difficulty"].num() / 100;
  Value side = {{"name", row["teamName"]}, {"formation", team["formationID"]}};
  for (const char* taker : {"captain", "corner", "freeKickPass", "freeKickShoot", "spotKick"})
    side.set(taker, team[taker]);
  const Value athletes = Value::list();
  for (const auto& [id, member] : team["members"].entries()) {
    const Value card = tables.row("NPCCard", id);
    athletes.push({{"name", card["name2"]},
                   {"role", member["position"]},
                   {"abilities", abilitiesOf(card, factor)},
                   {"skills", skillsOf(card, row)}});
  }
  side.set("athletes", athletes);
  return side;
}

Value storyMatch(StaticTables& tables, const std::string& stage, double advantage, std::int64_t seed) {
  const Value row = tables["QuestTeam"][stage];
  const Value player = computerSide(tables, row, advantage), opponent = computerSide(tables, row);
  player.set("role", "Attack");
  player.set("field", "north");
  opponent.set("role", "Defend");
  opponent.set("field", "south");
  constexpr int endsAtOnce = 2;  // a draw is final
  return {{"baseInfo",
           {{"randSeed", seed},
            {"matchTime", endsAtOnce},
            {"home", row["home"]},
            {"questCondition", row["questCondition"]}}},
          {"player", player},
          {"opponent", opponent}};
}

}  // namespace club::datagen
