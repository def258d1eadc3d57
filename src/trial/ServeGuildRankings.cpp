// Rankings of guilds by activity, power and wars, and the log of the player's guild
#include <algorithm>

#include "trial/Guilds.h"
#include "trial/Serve.h"

namespace club {
namespace {

std::vector<Value> ranked(const TrialClub& club, double (*by)(const Value& card)) {
  std::vector<Value> cards = guildProfiles(club, allGuilds(club)).elements();
  std::ranges::stable_sort(cards, std::greater(), by);
  for (size_t i = 0; i < cards.size(); ++i) cards[i].set("rank", i + 1);
  return cards;
}

std::vector<Value> byActivity(const TrialClub& club) {
  return ranked(club, [](const Value& card) { return card["cumulativeTotalLastThreeDay"].num(); });
}

std::vector<Value> byPower(const TrialClub& club) {
  return ranked(club, [](const Value& card) { return card["power"].num(); });
}

std::vector<Value> byWars(const TrialClub& club) {
  std::vector<Value> guilds = ranked(club, [](const Value& card) { return warResultScore(card["bestWar"]); });
  std::erase_if(guilds, [](const Value& card) { return !card.has("bestWar"); });
  return guilds;
}

Value find(const std::vector<Value>& cards, const Value& gid) {
  const auto found =
      std::ranges::find(cards, gid.text(), [](const Value& card) { return card["gid"].text(); });
  return found == cards.end() ? Value() : *found;
}

Value detail(const TrialClub& club, const Value& gid) {
  const Value card = guildProfile(club, findGuild(club, gid)), war = find(byWars(club), gid);
  card.set("guildRank", find(byActivity(club), gid)["rank"]);
  card.set("powerRank", find(byPower(club), gid)["rank"]);
  card.set("guildWarRank", war.isAbsent() ? Value(-1) : war["rank"]);
  return {{"base", card}};
}

Value warTable(const TrialClub& club) {
  const std::vector<Value> top = byWars(club);
  const Value self = find(top, guildOf(club)["gid"]);
  for (const Value& card : top) card.set("_id", card["gid"]);
  return {{"top", Value::list(top)}, {"self", self.isAbsent() ? Value{{"rank", -1}} : self}};
}

SERVE([](const TrialClub& club, GameServer& server) {
  server.on("guild/guildDetail", [=](const Value& body) { return detail(club, body["gid"]); });
  server.on("guild/top", [=](const Value&) { return Value::list(byActivity(club)); });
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
