// The opponents in guild challenges
#include "datagen/opponents/Squads.h"
#include "datagen/opponents/Tables.h"
#include "datagen/opponents/Teams.h"
#include "rules/GameRules.h"
#include "sides/Strength.h"

namespace club::datagen {
using namespace sides;

namespace {

struct Level {
  int diamonds;
  int power;
  Strength strength;
  int equipmentCount;
  int equipmentQuality;
  const char* item = "";  // an additional reward
};
constexpr const char* championsPack = "4005";
constexpr Level levels[guild::difficultyCount] = {
    {50, 1508, {100, 1, 1}, 10, 2},
    {55, 3935, {254, 1, 3}, 10, 3},
    {60, 10723, {674, 1, 6}, 10, 4},
    {70, 22271, {1374, 1, 8}, 10, 5},
    {80, 49827, {2432, 2, 12}, 14, 5},
    {100, 79967, {3782, 2, 14}, 14, 6},
    {150, 132000, {5900, 2, 18}, 14, 7, championsPack},
};

}  // namespace

std::string challengeCountryCode(const Value& guildChallenge) { return guildChallenge["country"].text(); }

Value makeGuildChallengeTeamTable(World& world, Rng&) {
  Value table = Value::record();
  for (const auto& [challenge, base] : world.table("GuildChallengeBase").entries()) {
    const std::string team = challengeCountryCode(base) + allStarsSuffix;
    int number = 0;
    for (const Level& level : levels) {
      const std::string id = challenge.text() + twoDigits(++number);
      const Value equipment = Value::list(), items = Value::record();
      for (const Value& kind : base["eqsBase"].items())
        equipment.push(std::to_string(level.equipmentQuality) + kind.text());
      if (*level.item) items.set(level.item, 1);
      table.set(id, {{"ID", id},
                     {"type", challenge},
                     {"lvl", number},
                     {"d", level.diamonds},
                     {"m", 0},
                     {"itemReward", items},
                     {"eqsID", equipment},
                     {"power", level.power},
                     {"teamID", team},
                     {"settingID", team},
                     {"teamName", base["fullName"]},
                     {"difficulty", level.strength.difficulty},
                     {"skillLv", level.strength.skillLv},
                     {"skillNumber", level.strength.skillNumber},
                     {"eqsNumber", level.equipmentCount},
                     {"passEnergy", guild::challengeEnergy},
                     {"failEnergy", guild::challengeEnergy}});
    }
  }
  return table;
}

}  // namespace club::datagen
