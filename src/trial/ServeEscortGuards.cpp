// Guards: managers who can guard the player's tours, and tours that the player guards for part of their
// reward.
#include <algorithm>

#include "core/GameRules.h"
#include "trial/Escorts.h"
#include "trial/Guilds.h"
#include "trial/Serve.h"

namespace club {
namespace {

constexpr int guardsPerDay = 3;

Value candidates(const EscortState& road, const Value& pids) {
  const Value all = Value::list();
  for (const Value& pid : pids.items())
    all.push(Value::joined(managerRow(pid),
                           {{"gd_times", guardsPerDay}, {"applyGuardStatus", road.state["asked"].has(pid)}}));
  return all;
}

Value friendsOf(const TrialClub& club) {
  const Value pids = Value::list();
  for (const auto& [pid, since] : club.modeState("friends")["friends"].entries()) pids.push(pid);
  return pids;
}

Value colleaguesOf(const TrialClub& club) {
  const Value pids = Value::list();
  if (isInGuild(club))
    for (const auto& [pid, member] : guildOf(club)["members"].entries())
      if (pid != club.info["_id"]) pids.push(pid);
  return pids;
}

bool isOnMap(const EscortState& road, const Value& pid) {
  return std::ranges::any_of(road.state["map"].elements(),
                             [&](const Value& tour) { return tour["pid"] == pid; });
}

// Every day, another manager asks the player to guard his tour. Picks one who isn't on the map, because
// nobody has two tours.
void letOneAsk(const EscortState& road) {
  const Value done = today(road.club), state = road.state;
  if (done["guardWanted"].isTrue()) return;
  done.set("guardWanted", true);
  const int before = state["asking"].toint();
  int index = 12 + 5 * before;
  while (isOnMap(road, managerPid(index))) ++index;
  state.set("asking", before + 1);
  state.set("requests", Value::record({{managerPid(index), 1 + (before + 2) % escorts::bestSponsorLevel}}));
}

Value requests(const EscortState& road) {
  const Value all = Value::list();
  for (const auto& [pid, sponsor] : road.state["requests"].entries())
    all.push(
        Value::joined(Value::joined(managerRow(pid), {{"sponsorId", sponsor}}), sponsorRewards(sponsor)));
  return all;
}

Value accept(const EscortState& road, const Value& pid) {
  const Value sponsor = road.state["requests"].take(pid);
  if (sponsor.isAbsent()) throw Refused{"Somebody else is already guarding this tour."};
  const double money = sponsorRewardOfKind(sponsor, "baseReward")["m"].num() * raidSharePercent / 100;
  const Value guarded = road.state["guarded"], last = guarded[guarded.size() - 1];
  guarded.push(
      {{"_id", last["_id"].num() + 1}, {"manager", pid}, {"money", money}, {"guard_t", road.club.now()}});
  if (guarded.size() > maxJournalEntries && guarded[0]["status"].isTrue()) guarded.take(0);
  road.state.add("news", 1);
  return Value::record();
}

Value receiveGuarded(const EscortState& road, const Value& id) {
  for (const Value& guarded : road.state["guarded"].items()) {
    if (guarded["_id"].text() != id.text() || guarded["status"].isTrue()) continue;
    guarded.set("status", true);
    return {{"gift", road.club.give({{"m", guarded["money"]}})}};
  }
  throw Refused{"You have already collected this."};
}

SERVE([](const TrialClub& club, GameServer& server) {
  const EscortState road{club, server};
  server.beforeEachReply([=] { letOneAsk(road); });
  server.on("transport/guardList", [=](const Value&) -> Value {
    return {{"friends", candidates(road, friendsOf(club))},
            {"guildMembers", candidates(road, colleaguesOf(club))}};
  });
  server.on("transport/guardApply", [=](const Value& body) -> Value {
    for (const auto& [pid, sid] : body["playerIds"].entries()) {
      requireExistingManager(pid);
      road.state["asked"].set(pid, road.club.now());
    }
    return Value::record();
  });
  server.on("transport/requestGuardList",
            [=](const Value&) -> Value { return {{"requestGuards", requests(road)}}; });
  server.on("transport/acceptGuard", [=](const Value& body) { return accept(road, body["playerId"]); });
  server.on("transport/guardReceive", [=](const Value& body) { return receiveGuarded(road, body["id"]); });
  server.counter("transportApply", [=]() -> Value { return road.state["requests"].size(); });
});

}  // namespace
}  // namespace club
