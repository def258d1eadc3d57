// Guards for sponsor tours. The player can ask other managers to guard a tour, and can guard other managers'
// tours for a share of the reward.
#include <algorithm>

#include "rules/GameRules.h"
#include "trial/Serve.h"
#include "trial/escorts/Escorts.h"
#include "trial/guild/Guilds.h"

namespace club {
namespace {

constexpr int guardsPerDay = 3;

Value candidates(const EscortState& escortState, const Value& pids) {
  const Value rows = Value::list();
  for (const Value& pid : pids.items())
    rows.push(Value::joinDisjointRecords(
        managerRow(pid),
        {{"gd_times", guardsPerDay}, {"applyGuardStatus", escortState.state["asked"].has(pid)}}));
  return rows;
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

bool isOnMap(const EscortState& escortState, const Value& pid) {
  return std::ranges::any_of(escortState.state["map"].elements(),
                             [&](const Value& tour) { return tour["pid"] == pid; });
}

// Once a day, another manager asks the player to guard a tour.
void addGuardRequest(const EscortState& escortState) {
  const Value dayRecord = escortState.today(), state = escortState.state;
  if (dayRecord["guardWanted"].isTruthy()) return;
  dayRecord.set("guardWanted", true);
  const int requestCount = state["asking"].toint();
  int index = 12 + 5 * requestCount;  // a different manager each day
  while (isOnMap(escortState, managerPid(index))) ++index;
  state.set("asking", requestCount + 1);
  state.set("requests",
            Value::record({{managerPid(index), 1 + (requestCount + 2) % escorts::bestSponsorLevel}}));
}

Value requests(const EscortState& escortState) {
  const Value rows = Value::list();
  for (const auto& [pid, sponsor] : escortState.state["requests"].entries())
    rows.push(Value::joinDisjointRecords(
        Value::joinDisjointRecords(managerRow(pid), {{"sponsorId", sponsor}}), sponsorRewards(sponsor)));
  return rows;
}

Value accept(const EscortState& escortState, const Value& pid) {
  const Value sponsor = escortState.state["requests"].take(pid);
  if (sponsor.isAbsent()) throw Refused{"Somebody else is already guarding this tour."};
  const Value guardedTours = escortState.state["guarded"], lastTour = guardedTours[guardedTours.size() - 1];
  guardedTours.push({{"_id", lastTour["_id"].num() + 1},
                     {"manager", pid},
                     {"money", raidedMoney(sponsor)},
                     {"guard_t", escortState.club.now()}});
  if (guardedTours.size() > maxJournalEntries && guardedTours[0]["status"].isTruthy()) guardedTours.take(0);
  escortState.state.add("news", 1);
  return Value::record();
}

Value receiveGuarded(const EscortState& escortState, const Value& id) {
  for (const Value& tour : escortState.state["guarded"].items()) {
    if (tour["_id"].text() != id.text() || tour["status"].isTruthy()) continue;
    tour.set("status", true);
    return {{"gift", escortState.club.give({{"m", tour["money"]}})}};
  }
  throw Refused{"You have already collected this."};
}

SERVE([](const TrialClub& club, GameServer& server) {
  const EscortState escortState{club, server};
  server.beforeEachReply([=] { addGuardRequest(escortState); });
  server.on("transport/guardList", [=](const Value&) -> Value {
    return {{"friends", candidates(escortState, friendsOf(club))},
            {"guildMembers", candidates(escortState, colleaguesOf(club))}};
  });
  server.on("transport/guardApply", [=](const Value& body) -> Value {
    for (const auto& [pid, sid] : body["playerIds"].entries()) {
      requireExistingManager(pid);
      escortState.state["asked"].set(pid, escortState.club.now());
    }
    return Value::record();
  });
  server.on("transport/requestGuardList",
            [=](const Value&) -> Value { return {{"requestGuards", requests(escortState)}}; });
  server.on("transport/acceptGuard",
            [=](const Value& body) { return accept(escortState, body["playerId"]); });
  server.on("transport/guardReceive",
            [=](const Value& body) { return receiveGuarded(escortState, body["id"]); });
  server.counter("transportApply", [=]() -> Value { return escortState.state["requests"].size(); });
});

}  // namespace
}  // namespace club
