// Rankings of guilds by activity, power and wars, and the log of the player's guild
#include <algorithm>

#include "trial/Serve.h"
#include "trial/guild/Guilds.h"

namespace club {
namespace {

std::vector<Value> ranked(const TrialClub& club, double (*scoreOf)(const Value& guild)) {
  std::vector<Value> guilds = guildProfiles(club, allGuilds(club)).elements();
  std::ranges::stable_sort(guilds, std::greater(), scoreOf);
  for (size_t i = 0; i < guilds.size(); ++i) guilds[i].set("rank", i + 1);
  return guilds;
}

std::vector<Value> byActivity(const TrialClub& club) {
  return ranked(club, [](const Value& guild) { return guild["cumulativeTotalLastThreeDay"].num(); });
}

std::vector<Value> byPower(const TrialClub& club) {
  return ranked(club, [](const Value& guild) { return guild["power"].num(); });
}

std::vector<Value> byWars(const TrialClub& club) {
  std::vector<Value> guilds =
      ranked(club, [](const Value& guild) { return warResultScore(guild["bestWar"]); });
  std::erase_if(guilds, [](const Value& guild) { return !guild.has("bestWar"); });
  return guilds;
}

Value find(const std::vector<Value>& guilds, const Value& gid) {
  const auto found =
      std::ranges::find(guilds, gid.text(), [](const Value& guild) { return guild["gid"].text(); });
  return found == guilds.end() ? Value() : *found;
}

Value detail(const TrialClub& club, const Value& gid) {
  const Value profile = guildProfile(club, requireGuild(club, gid)), war = find(byWars(club), gid);
  profile.set("guildRank", find(byActivity(club), gid)["rank"]);
  profile.set("powerRank", find(byPower(club), gid)["rank"]);
  profile.set("guildWarRank", war.isAbsent() ? Value(-1) : war["rank"]);
  return {{"base", profile}};
}

Value warTable(const TrialClub& club) {
  const std::vector<Value> top = byWars(club);
  const Value self = find(top, guildOf(club)["gid"]);
  for (const Value& guild : top) guild.set("_id", guild["gid"]);
  return {{"top", Value::list(top)}, {"self", self.isAbsent() ? Value{{"rank", -1}} : self}};
}

SERVE([](const TrialClub& club, GameServer& server) {
  server.on("guild/guildDetail", [=](const Value& body) { return detail(club, body["gid"]); });
  server.on("guild/top", [=](const Value&) { return Value::list(byActivity(club)); });
  // Despite its name, this request asks for the ranking by wars.
  server.on("guild/powerRank", [=](const Value&) { return warTable(club); });
  server.on("guild/getRankPos", [=](const Value&) { return find(byActivity(club), guildOf(club)["gid"]); });
  server.on("guild/getAllGuildRecord", [=](const Value&) -> Value {
    std::vector<Value> log = guildOf(club)["log"].clone().elements();
    std::ranges::reverse(log);  // newest first
    return Value::list(std::move(log));
  });
});

}  // namespace
}  // namespace club
