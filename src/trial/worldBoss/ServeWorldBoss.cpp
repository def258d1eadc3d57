// The World Boss event: matches against three strong clubs, and a prize pool that the managers share
#include <algorithm>
#include <cmath>

#include "core/Tables.h"
#include "libs/Order.h"
#include "rules/Prices.h"
#include "rules/TableConstants.h"
#include "rules/WorldBoss.h"
#include "trial/Serve.h"
#include "trial/activities/Activities.h"

namespace club {
namespace {

constexpr int freeTries = 3, matchesUntilPoolOpens = 3, pointsPerMatch = 50, diamondsPerMatch = 40,
              rankedManagerCount = 20;
constexpr double poolOpeningDelay = 30, poolOpenDuration = 60, initialPool = 1'000;

Value prices() { return Value::list({20, 40, 60, 100}); }

struct Boss {
  int id;
  const char *club, *desc;
  double power;
  const char* drop;

  int diamonds() const { return 10 * id; }
};
constexpr Boss bosses[] = {{1, "Valmourim", "They defend with eleven men.", 900, "103"},
                           {2, "Penhalta", "Nobody has run more this season.", 1500, "201"},
                           {3, "Serradouro", "They have lost once in three years.", 2500, "301"}};

const Boss& bossOf(const Value& id) {
  for (const Boss& boss : bosses)
    if (id == boss.id) return boss;
  throw Refused{"This club doesn't exist."};
}

Value teamOf(const Boss& boss) {
  for (const auto& [id, row] : tables()["QuestTeam"].entries()) {
    if (row["teamID"] != boss.club) continue;
    const Value team = Value::record();
    for (const char* field : {"teamID", "teamName", "settingID", "skillNumber", "skillLv"})
      team.set(field, row[field]);
    team.set("difficulty", row["difficulty"].num() * boss.power / row["power"].num());
    return team;
  }
  return {};
}

constexpr const char* kind = "WorldBoss";

Value stateOf(const TrialClub& club) {
  return club.modeState(kind, {{"points", 0}, {"matches", 0}, {"pool", initialPool}});
}

double secondsUntilOpen(const TrialClub& club, const Value& state) {
  return secondsLeft(club, state, "opens");
}
bool isOpen(const TrialClub& club, const Value& state) {
  return state.has("opens") && secondsUntilOpen(club, state) <= 0 &&
         club.now() < state["opens"].num() + poolOpenDuration;
}

// ---- Ranks ----

void sortByScore(const Value& ranks) {
  std::ranges::stable_sort(ranks.mutableElements(), std::greater(), numericField("score"));
}

Value managerRanks(const TrialClub& club) {
  const Value rows = Value::list();
  for (const Value& manager : managers(rankedManagerCount).items())
    rows.push(Value::joinDisjointRecords(
        manager, {{"score", 100 * (rankedManagerCount - static_cast<int>(rows.size()))}}));
  if (const double points = stateOf(club)["points"].num(); points > 0)
    rows.push(Value::joinDisjointRecords(managerRow(club), {{"score", points}}));
  sortByScore(rows);
  return rows;
}

// Returns 0 if the player hasn't played yet.
int rankOf(const TrialClub& club, const Value& ranks) {
  for (size_t index = 0; index < ranks.size(); ++index)
    if (ranks[index]["pid"] == club.info["_id"]) return static_cast<int>(index + 1);
  return 0;
}

Value serverRanks(const TrialClub& club) {
  const Value rows =
      Value::list({{{"serverName", serverName(2)}, {"score", 9'000}},
                   {{"serverName", serverName(1)}, {"score", 8'000 + stateOf(club)["points"].num()}}});
  sortByScore(rows);
  return rows;
}
int serverRankOf(const TrialClub& club) {
  const std::vector<Value> servers = serverRanks(club).elements();
  const auto own = std::ranges::find_if(
      servers, [&](const Value& server) { return server["serverName"] == serverName(club.info["sid"]); });
  return static_cast<int>(own - servers.begin()) + 1;
}

// ---- Challenges ----

double triesLeft(const TrialClub& club) { return freeTries - today(club, "worldBoss")["bossTries"].num(); }

void requireClosedPool(const TrialClub& club) {
  if (isOpen(club, stateOf(club))) throw Refused{"You can't play matches until the pool closes."};
}

Value payForTry(const TrialClub& club) {
  const Value dayRecord = today(club, "worldBoss");
  const double remainingTries = triesLeft(club);
  Value cost;
  if (remainingTries <= 0) cost = club.pay("d", priceAfterPurchases(-remainingTries, prices()));
  dayRecord.add("bossTries", 1);
  return cost;
}

// Lost matches earn the same as won ones.
Value applyResult(const TrialClub& club, const Boss& boss) {
  const Value state = stateOf(club);
  state.add("points", pointsPerMatch);
  state.add("pool", diamondsPerMatch);
  state.add("matches", 1);
  const bool hasShare = state["grabbed"].num() > 0;
  if (state["matches"].toint() % matchesUntilPoolOpens == 0 && !hasShare)
    state.set("opens", club.now() + poolOpeningDelay);
  const Value drop = tables()["WorldBossItem"][boss.drop]["contents"];
  return club.give(Value::joinDisjointRecords(drop, {{"d", boss.diamonds()}}));
}

Value begin(const TrialClub& club, GameServer& server, const Value& opponentId) {
  const Boss& boss = bossOf(opponentId);
  requireClosedPool(club);
  return beginMatch(
      club, server, matchAgainst(club, teamOf(boss), match::MatchType::WORLDBOSS),
      [=, &boss](const PlayedMatch&) -> Value { return {{"gift", applyResult(club, boss)}}; },
      [=] { return payForTry(club); });
}

Value sweep(const TrialClub& club, const Value& opponentId) {
  const Boss& boss = bossOf(opponentId);
  requireClosedPool(club);
  club.take("item", CommonConstants::SweepItemId);
  const Value cost = payForTry(club);
  const Value statistics = simulateMatch(club, matchAgainst(club, teamOf(boss), match::MatchType::WORLDBOSS));
  return {
      {"matchTimes", triesLeft(club)},
      {"matchData",
       {{"playerScore", statistics["player"]["score"]}, {"opponentScore", statistics["opponent"]["score"]}}},
      {"gift", applyResult(club, boss)},
      {"cost", cost}};
}

// ---- The pool ----

Value standingOf(const TrialClub& club) {
  const Value state = stateOf(club), ranks = managerRanks(club);
  const Value standing = {{"matchTimes", triesLeft(club)},
                          {"grabDiamond", state["grabbed"].num()},
                          {"serverDiamond", state["pool"]},
                          {"serverRank", serverRankOf(club)},
                          {"playerRank", rankOf(club, ranks)},
                          {"matchCount", state["matches"]},
                          {"playerSort", ranks},
                          {"serverSort", serverRanks(club)}};
  if (isOpen(club, state)) {
    standing.set("isGrabTime", true);
    standing.set("grabEndRemainTime", state["opens"].num() + poolOpenDuration - club.now());
  } else if (const double remaining = secondsUntilOpen(club, state); remaining > 0) {
    standing.set("grabRemainTime", remaining);
  }
  return standing;
}

Value grab(const TrialClub& club) {
  const Value state = stateOf(club);
  if (!isOpen(club, state)) throw Refused{"The pool is closed."};
  if (state["grabbed"].num() > 0) throw Refused{"You have already taken your share."};
  // A manager's base share is 1% of the pool. The ranks of his server and of himself increase the share.
  using namespace worldBoss;
  const double basePercent = 1,
               serverPercent = multiplierPercent(tables()[serverMultiplierTable], serverRankOf(club)),
               managerPercent =
                   multiplierPercent(tables()[managerMultiplierTable], rankOf(club, managerRanks(club))),
               share = std::floor(state["pool"].num() * basePercent * serverPercent * managerPercent / 1e6);
  state.set("grabbed", share);
  return {{"contents", club.give({{"d", share}})}};
}

Value bossRecord(const TrialClub&) { return {{"price", prices()}}; }
REGISTER(ServerActivity, {kind, "World Boss", "Three clubs for all managers to challenge.", bossRecord});

SERVE([](const TrialClub& club, GameServer& server) {
  server.on("activity/worldBossNPCInfo", [=](const Value&) -> Value {
    const Value list = Value::list();
    for (const Boss& boss : bosses)
      list.push({{"opponentId", boss.id},
                 {"opponentName", boss.club},
                 {"desc", boss.desc},
                 {"opponentScore", pointsPerMatch},
                 {"recommendPower", boss.power},
                 {"opponentDiamond", Value::list({boss.diamonds(), diamondsPerMatch})},
                 {"outputProbability", Value::record({{boss.drop, 100}})}});
    return {{"npcInfo", list}};
  });
  server.on("activity/worldBossInfo", [=](const Value&) { return standingOf(club); });
  server.on("activity/worldBossMatch", ifActive(club, kind, [=, &server](const Value& body) {
              return begin(club, server, body["opponentId"]);
            }));
  server.on("activity/worldBossSweep",
            ifActive(club, kind, [=](const Value& body) { return sweep(club, body["opponentId"]); }));
  // Allowed after the event, because the pool may still be open
  server.on("activity/worldBossGrab", [=](const Value&) { return grab(club); });
  server.on("activity/worldBossPlayerSort", [=](const Value&) -> Value {
    const Value ranks = managerRanks(club);
    return {{"playerRank", rankOf(club, ranks)}, {"playerSort", ranks}};
  });
  server.on("activity/worldBossServerSort", [=](const Value&) -> Value {
    return {{"serverRank", serverRankOf(club)}, {"serverSort", serverRanks(club)}};
  });
});

}  // namespace
}  // namespace club
