// The Talmira League's line-ups, rankings, honours and medal store
#include <algorithm>

#include "core/Tables.h"
#include "libs/Order.h"
#include "rules/AccountConstants.h"
#include "trial/Serve.h"
#include "trial/arena/Arena.h"
#include "trial/lineup/LineUps.h"

namespace club {
namespace {

// ---- Line-ups ----

const LockType::LineUpLockBits& lockBitsOf(const arena::Tournament& tournament) {
  return lockBitsAt(LockType::arenaLocks, tournament.number, 1);
}

Value saveTeam(const TrialClub& club, const Value& body) {
  const arena::Tournament& tournament = requireTournament(body["teamType"]);
  const auto isTooGood = [&](const Value& card) {
    return tables()["Card"][card["cid"]]["quality"].num() > tournament.maxCardQuality;
  };
  for (const char* seats : {"init", "rep"})
    for (const auto& [position, pcid] : body[seats].entries())
      if (pcid != 0 && isTooGood(club.requireCard(pcid)))
        throw Refused{"This player's quality is too high for this tournament."};
  const Value team = body.clone();
  team.set("tid", team.take("ptid"));
  arenaStateOf(club)["teams"].set(tournament.key, {{"currTid", team["tid"]}, {"teams", Value::list({team})}});
  return {{"lock", updateCardLocks(club, team, lockBitsOf(tournament))}};
}

// A club that has signed up without a line-up gets an automatic one.
Value savedTeam(const TrialClub& club, const Value& zone) {
  const Value arena = arenaStateOf(club), saved = arena["teams"][zone];
  if (saved.isRecord()) return saved;
  if (arena["sign"]["zone"] != zone && arena["season"]["zone"] != zone) return Value::record();
  return {{"currTid", 0}, {"teams", Value::list({arenaLineUpOf(club, zone)})}};
}

Value clearTeam(const TrialClub& club, const Value& zone) {
  const Value arena = arenaStateOf(club);
  if (arena["season"]["zone"] == zone)
    throw Refused{"You can't clear this line-up until the season is over."};
  arena["teams"].take(zone);
  return {{"lock", updateCardLocks(club, {}, lockBitsOf(requireTournament(zone)))}};
}

// ---- Rankings ----

Value ranking(const TrialClub& club, const Value& zone, bool includesAllServers) {
  const Value rows = Value::list();
  const auto add = [&](const TrialClub& entrant) {
    const Value info = entrant.info;
    if (includesAllServers || info["sid"] == club.info["sid"])
      rows.push({{"pid", info["_id"]},
                 {"sid", info["sid"]},
                 {"name", info["name"]},
                 {"logo", info["logo"]},
                 {"score", arenaStateOf(entrant)["zones"][zone]["score"]}});
  };
  add(club);
  for (int index = 1; index <= managerCount; ++index) add(clubOf(managerPid(index)));
  std::ranges::stable_sort(rows.mutableElements(), std::greater(), numericField("score"));
  Value self;
  for (size_t i = 0; i < rows.size(); ++i) {
    rows[i].set("rank", i + 1);
    if (rows[i]["pid"] == club.info["_id"]) self = i + 1;
  }
  return {{"self", self}, {"cnt", rows.size()}, {"list", rows}};
}

// ---- Honours ----

// Returns the highest score in all tournaments if `number` is 0.
double bestScore(const Value& arena, int number) {
  double best = 0;
  for (const arena::Tournament& each : arena::tournaments)
    if (number == 0 || number == each.number)
      best = std::max(best, arena["zones"][each.key]["h_score"].num());
  return best;
}

int honourStateOf(const Value& arena, const Value& id) {
  const Value row = tables().row("ArenaHonor", id);
  if (arena["honours"].has(id.text())) return ArenaHonour::Collected;
  return row.isRecord() && bestScore(arena, row["type"].toint()) >= row["condition"].num()
             ? ArenaHonour::Reached
             : ArenaHonour::Open;
}

Value collectHonour(const TrialClub& club, const Value& id) {
  const Value arena = arenaStateOf(club);
  if (honourStateOf(arena, id) != ArenaHonour::Reached) throw Refused{"There is nothing to collect."};
  arena["honours"].set(id.text(), true);
  return {{"contents", club.give(tables().row("ArenaHonor", id)["contents"])},
          {"list", Value::record({{id.text(), {{"state", ArenaHonour::Collected}}}})}};
}

// ---- The shop ----

Value buy(const TrialClub& club, const Value& body) {
  const Value offer = tables().row("ArenaStore", body["id"]), medals = arenaStateOf(club)["medals"],
              currency = offer["price"]["type"];
  if (!offer.isRecord()) throw Refused{"This isn't for sale."};
  const int count = requireCount(body["num"]);
  const double remaining = medals[currency].num() - count * offer["price"]["num"].num();
  if (remaining < 0) throw Refused{"You don't have enough medals."};
  medals.set(currency, remaining);
  const Value item = offer["item"],
              boughtItem = {{"id", item["id"].num()}, {"num", count * item["num"].num()}};
  return {{"contents", club.give({{"item", Value::list({boughtItem})}})},
          {"cost", {{"type", currency}, {"curr_num", remaining}}}};
}

SERVE([](const TrialClub& club, GameServer& server) {
  server.on("arena/getTeam", [=](const Value& body) { return savedTeam(club, body["zone"]); });
  server.on("arena/saveTeam", [=](const Value& body) { return saveTeam(club, body); });
  server.on("arena/clearTeam", [=](const Value& body) { return clearTeam(club, body["zone"]); });
  server.on("arena/rankInfo",
            [=](const Value& body) { return ranking(club, body["zone"], body["type"] == "world"); });
  server.on("arena/arenaHonorInfo", [=](const Value&) {
    const Value states = Value::record();
    for (const auto& [id, row] : tables()["ArenaHonor"].entries())
      states.set(id, {{"state", honourStateOf(arenaStateOf(club), id)}});
    return states;
  });
  server.on("arena/arenaReceiveHonor", [=](const Value& body) { return collectHonour(club, body["id"]); });
  server.counter("arenaHonor", [=]() -> Value {
    const Value arena = arenaStateOf(club);
    int waitingCount = 0;
    for (const auto& [id, row] : tables()["ArenaHonor"].entries())
      waitingCount += honourStateOf(arena, id) == ArenaHonour::Reached;
    return waitingCount;
  });
  server.on("arena/buyArenaStore", [=](const Value& body) { return buy(club, body); });
});

}  // namespace
}  // namespace club
