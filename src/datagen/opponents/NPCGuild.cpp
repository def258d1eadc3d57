// The computer-controlled guilds in the guild war, and their teams
#include <cmath>

#include "datagen/opponents/Squads.h"
#include "datagen/opponents/Tables.h"
#include "datagen/opponents/Teams.h"
#include "rules/GameRules.h"
#include "sides/Strength.h"

namespace club::datagen {
using namespace sides;

namespace {

using guildWar::guardPostCount;

struct Guild {
  const char *key, *name;
  int number;
  int activity;  // the lowest in seven days; the highest is twice as much
  double minPower, maxPower;
};
constexpr Guild guilds[] = {
    {"5a1f0c3e7d9b24680ace1357", "The Lamplighters", 15, 400, 4039, 12441},
    {"5a1f0c3e7d9b24680ace1358", "Low Tide Union", 21, 1200, 9000, 28000},
};
constexpr int lowestLevel = 30, highestLevel = 40;

std::string shortId(int guildIndex) { return "Gu" + std::to_string(guildIndex + 1); }
std::string guardId(int guildIndex, int post) { return shortId(guildIndex) + "0" + twoDigits(post); }

int levelOf(int post) {
  return lowestLevel + (highestLevel - lowestLevel) * (post - 1) / (guardPostCount - 1);
}

// Uses every second club, so that the guards come from more countries.
const Club& clubAt(const World& world, int guildIndex, int post) {
  return world.clubs[2 * static_cast<size_t>(guildIndex * guardPostCount + post - 1)];
}

}  // namespace

Value makeNPCGuildTable(World& world, Rng&) {
  Value table = Value::record();
  for (int index = 0; const Guild& guild : guilds) {
    const Value guards = Value::record();
    for (int post = 1; post <= guardPostCount; ++post) {
      const Club& club = clubAt(world, index, post);
      guards.set(std::to_string(post), {{"npcID", guardId(index, post)},
                                        {"lvl", levelOf(post)},
                                        {"name", club.name + ' ' + secondTeamSuffix},
                                        {"logo", club.key}});
    }
    const auto bounds = [&](int activity) {
      return Value::list({std::to_string(activity), std::to_string(2 * activity)});
    };
    table.set(guild.key, {{"ID", shortId(index)},
                          {"name", guild.name},
                          {"logo", ""},
                          {"number", guild.number},
                          {"active7", bounds(guild.activity)},
                          {"active3", bounds(guild.activity / 4)},
                          {"guards", guards}});
    ++index;
  }
  return table;
}

Value makeNPCGuildTeamTable(World& world, Rng&) {
  constexpr int skillNumber = 1;
  Value table = Value::record();
  for (int index = 0; const Guild& guild : guilds) {
    for (int post = 1; post <= guardPostCount; ++post) {
      const double progress = (post - 1.0) / (guardPostCount - 1);
      const double power = guild.minPower * std::pow(guild.maxPower / guild.minPower, progress);
      const int skillLv = post / 2 + 1;
      const int difficulty = difficultyFor(power, skillNumber, skillLv);
      const std::string id = guardId(index, post),
                        setting = clubAt(world, index, post).key + secondTeamSuffix;
      table.set(id, {{"ID", id},
                     {"playerLv", levelOf(post)},
                     {"power", static_cast<int>(std::lround(power))},
                     {"difficulty", difficulty},
                     {"skillNumber", skillNumber},
                     {"skillLv", skillLv},
                     {"teamID", leagueTeamId(setting)},
                     {"settingID", setting},
                     {"teamName", ""}});
    }
    ++index;
  }
  return table;
}

}  // namespace club::datagen
