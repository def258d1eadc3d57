// The player's own sponsor tours, and the raids on them
#include <algorithm>

#include "libs/Durations.h"
#include "rules/GameRules.h"
#include "rules/Prices.h"
#include "trial/Serve.h"
#include "trial/escorts/Escorts.h"
#include "trial/grounds/Grounds.h"

namespace club {
namespace {

constexpr double tourDuration = 30 * secondsPerMinute, guardDelay = 5;  // seconds
constexpr int Offered = 1, Signed = 2, Underway = 3, Over = 4;

// ---- Tours ----

void simulateRaid(const EscortState& escortState, const Value& tour) {
  const Value raider = managerPid(escortState.nextNumberBelow(managerCount)),
              battle = {{"manager", raider}, {"robbery_t", tour["ends"]}};
  double defenderGoals = 0, raiderGoals = 0;
  const auto play = [&](const TrialClub& club, const char* ownKey, const char* raiderKey) {
    const Value match = matchAgainst(club, clubOf(raider), match::MatchType::TRANSPORT);
    applyGrassAndWeather(escortState.club, "Transport", match);
    const Value result = simulateMatch(escortState.club, match);
    battle.set(ownKey, result["player"]["score"]);
    battle.set(raiderKey, result["opponent"]["score"]);
    defenderGoals += result["player"]["score"].num();
    raiderGoals += result["opponent"]["score"].num();
  };
  if (tour.has("guard")) play(clubOf(tour["guard"]), "expressGuardScore", "robberyGuardScore");
  play(escortState.club, "expressScore", "robberyScore");
  if (raiderGoals > defenderGoals) {
    tour.set("lost", raidedMoney(tour["sponsorId"]));
    battle.set("robberyReward", {{"baseReward", {{"contents", {{"m", tour["lost"]}}}}}});
  }
  escortState.addToJournal(battle);
}

void arrive(const EscortState& escortState, const Value& tour) {
  tour.set("status", Over);
  if (escortState.state.add("arrived", 1).toint() % 2 == 0) simulateRaid(escortState, tour);
}

void updateTours(const EscortState& escortState) {
  for (const Value& tour : escortState.state["tours"].items()) {
    if (tour["status"] == Underway && escortState.secondsUntilArrival(tour) <= 0) arrive(escortState, tour);
    if (tour["status"] != Signed || tour.has("guard")) continue;
    // If several managers have accepted meanwhile, the one who was asked last guards the tour.
    const Value askedManagers = escortState.state["asked"];
    for (const auto& [pid, since] : askedManagers.entries())
      if (secondsSince(escortState.club, askedManagers, pid.text()) >= guardDelay) tour.set("guard", pid);
  }
}

Value updatedTours(const EscortState& escortState) {
  updateTours(escortState);
  const Value tours = Value::list();
  for (const Value& tour : escortState.state["tours"].items()) {
    const Value row = {{"sponsorId", tour["sponsorId"]},
                       {"status", tour["status"]},
                       {"receiveGift", tour["receiveGift"].isTruthy()},
                       {"sponsorReward", sponsorRewards(tour["sponsorId"])}};
    if (tour["status"] == Underway) row.set("remainTime", escortState.secondsUntilArrival(tour));
    if (tour.has("lost")) row.set("robberyBaseRewardCount", tour["lost"]);
    if (tour.has("guard")) row.set("guardPlayer", managerRow(tour["guard"]));
    tours.push(row);
  }
  return {{"transport", {{"express", tours}}}};
}

Value requireTour(const EscortState& escortState, int status, const char* refusal) {
  updateTours(escortState);
  for (const Value& tour : escortState.state["tours"].items())
    if (tour["status"] == status && !tour["receiveGift"].isTruthy()) return tour;
  throw Refused{refusal};
}

bool hasNoOpenTour(const EscortState& escortState) {
  return std::ranges::all_of(escortState.state["tours"].elements(),
                             [](const Value& tour) { return tour["receiveGift"].isTruthy(); });
}

int waitingRewardCount(const EscortState& escortState) {
  const auto isWaiting = [&](const Value& tour) {
    const bool hasArrived =
        tour["status"] == Over || (tour["status"] == Underway && escortState.secondsUntilArrival(tour) <= 0);
    return hasArrived && !tour["receiveGift"].isTruthy();
  };
  return static_cast<int>(std::ranges::count_if(escortState.state["tours"].elements(), isWaiting));
}

bool canSignSponsor(const EscortState& escortState) {
  return escortState.remainingToday("signed", escortLimitsAndPrices()["sponsorNum"]) > 0;
}

void requireSponsorOffer(const EscortState& escortState) {
  if (!hasNoOpenTour(escortState)) throw Refused{"Collect the reward for your last tour first."};
  if (!canSignSponsor(escortState)) throw Refused{"You can't sign any more sponsors today."};
}

Value offer(const EscortState& escortState) {
  return Value::joinDisjointRecords({{"sponsorId", escortState.state["level"]}},
                                    sponsorRewards(escortState.state["level"]));
}

Value sign(const EscortState& escortState) {
  requireSponsorOffer(escortState);
  escortState.count("signed");
  escortState.state["tours"].clear();
  escortState.state["tours"].push({{"sponsorId", escortState.state["level"]}, {"status", Signed}});
  escortState.state.set("asked", Value::record());
  return updatedTours(escortState);
}

Value start(const EscortState& escortState) {
  const Value tour = requireTour(escortState, Signed, "No sponsor has signed.");
  tour.set("status", Underway);
  tour.set("ends", escortState.club.now() + tourDuration);
  escortState.state.set("level", 1);
  return updatedTours(escortState);
}

Value receive(const EscortState& escortState) {
  const Value tour = requireTour(escortState, Over, "There is nothing to collect."), total = Value::record();
  tour.set("receiveGift", true);
  for (const char* kind : {"baseReward", "specialReward"})
    addReward(total, sponsorRewardOfKind(tour["sponsorId"], kind));
  total.add("m", -tour["lost"].num());
  return {{"gift", escortState.club.give(total)}};
}

void requireBetterSponsor(const EscortState& escortState) {
  requireSponsorOffer(escortState);
  if (escortState.state["level"] == escorts::bestSponsorLevel)
    throw Refused{"You already have the best sponsor."};
}

Value bargain(const EscortState& escortState) {
  requireBetterSponsor(escortState);
  const double bargainCount = escortState.today()["bargains"].num(),
               freeCount = escortLimitsAndPrices()["talkFreeNum"].num();
  escortState.count("bargains");
  const Value reply = Value::record();
  if (bargainCount >= freeCount)
    reply.set("cost", escortState.club.pay("d", priceAfterPurchases(bargainCount - freeCount,
                                                                    escortLimitsAndPrices()["talkPrice"])));
  const int step = std::max(0, escortState.nextNumberBelow(4) - 1);
  escortState.state.set("level",
                        std::min(escortState.state["level"].toint() + step, escorts::bestSponsorLevel));
  reply.set("contents", {{"preSponsor", offer(escortState)}, {"cs_times", freeCount - bargainCount - 1}});
  return reply;
}

Value offerBestSponsor(const EscortState& escortState) {
  requireBetterSponsor(escortState);
  const Value cost = escortState.club.pay("d", escortLimitsAndPrices()["oneButtonPrice"].num());
  escortState.state.set("level", escorts::bestSponsorLevel);
  return {{"contents", {{"preSponsor", offer(escortState)}}}, {"cost", cost}};
}

Value index(const EscortState& escortState, bool isRefresh) {
  const Value reply = offerToursToRaid(escortState, isRefresh),
              ownTours = updatedTours(escortState)["transport"];
  if (hasNoOpenTour(escortState) && canSignSponsor(escortState)) {
    ownTours.set("preSponsor", offer(escortState));
    ownTours.set("status", Offered);
  }
  ownTours.set("sign_times", escortState.today()["signed"].num());
  ownTours.set("map_times", escortState.remainingToday("maps", escortLimitsAndPrices()["mapFreeNum"]));
  ownTours.set("cs_times",
               escortLimitsAndPrices()["talkFreeNum"].num() - escortState.today()["bargains"].num());
  ownTours.set("robbery_times", escortState.remainingToday("raids", escortLimitsAndPrices()["stealNum"]));
  reply.set("transport", ownTours);
  return reply;
}

// ---- The journal ----

Value guardReward(const Value& guarded) {
  return {{"baseReward", {{"contents", {{"m", guarded["money"]}}}}}};
}

Value readJournal(const EscortState& escortState) {
  const auto withManager = [&](const Value& record) {
    return Value::joinDisjointRecords(managerRow(record["manager"]), record);
  };
  const Value battles = Value::list(), marked = Value::list(), guarded = Value::list();
  for (const Value& battle : escortState.state["battles"].items())
    battles.push(Value::joinDisjointRecords(
        withManager(battle), {{"markStatus", escortState.state["marks"].has(battle["manager"])}}));
  for (const auto& [pid, since] : escortState.state["marks"].entries()) marked.push(managerRow(pid));
  for (const Value& tour : escortState.state["guarded"].items())
    guarded.push(Value::joinDisjointRecords(withManager(tour), {{"reward", guardReward(tour)}}));
  escortState.state.set("news", 0);
  return {{"battle", battles}, {"markPlayers", marked}, {"guardPlayer", guarded}};
}

SERVE([](const TrialClub& club, GameServer& server) {
  const EscortState escortState{club, server};
  server.on("transport/index",
            [=](const Value& body) { return index(escortState, body["refresh"].isTruthy()); });
  server.on("transport/changeRandSponsor", [=](const Value&) { return bargain(escortState); });
  server.on("transport/changeMaxSponsor", [=](const Value&) { return offerBestSponsor(escortState); });
  server.on("transport/sign", [=](const Value&) { return sign(escortState); });
  server.on("transport/start", [=](const Value&) { return start(escortState); });
  server.on("transport/over", [=](const Value&) { return updatedTours(escortState); });
  server.on("transport/receive", [=](const Value&) { return receive(escortState); });
  server.on("transport/battleLog", [=](const Value&) { return readJournal(escortState); });
  server.on("transport/mark", [=](const Value& body) -> Value {
    requireExistingManager(body["markPlayerId"]);
    escortState.state["marks"].set(body["markPlayerId"], 1);
    return Value::record();
  });
  server.on("transport/removeMark", [=](const Value& body) -> Value {
    escortState.state["marks"].take(body["markPlayerId"]);
    return Value::record();
  });
  server.counter("transport", [=] { return Value(waitingRewardCount(escortState)); });
  server.counter("transportLog", [=] { return escortState.state["news"]; });
});

}  // namespace
}  // namespace club
