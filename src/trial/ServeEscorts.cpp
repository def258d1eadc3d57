// The club's own sponsor tours, and the journal. One tour in two is raided.
#include <algorithm>

#include "core/GameRules.h"
#include "core/Prices.h"
#include "game/match/MatchConstants.h"
#include "libs/Durations.h"
#include "trial/Escorts.h"
#include "trial/Serve.h"

namespace club {
namespace {

constexpr double tourTakes = 30 * secondsPerMinute, untilGuarded = 5;  // seconds
constexpr int Offered = 1, Signed = 2, Underway = 3, Over = 4;

// ---- Tours ----

double untilArrival(const EscortState& road, const Value& tour) {
  return secondsLeft(road.club, tour, "ends");
}

void meetRaider(const EscortState& road, const Value& tour) {
  const Value raider = managerPid(road.draw(managerCount)),
              battle = {{"manager", raider}, {"robbery_t", tour["ends"]}};
  double saved = 0, raided = 0;
  const auto play = [&](const TrialClub& club, const char* own, const char* his) {
    const Value end =
        simulateMatch(road.club, matchAgainst(club, clubOf(raider), match::MatchType::TRANSPORT));
    battle.set(own, end["player"]["score"]);
    battle.set(his, end["opponent"]["score"]);
    saved += end["player"]["score"].num();
    raided += end["opponent"]["score"].num();
  };
  if (tour.has("guard")) play(clubOf(tour["guard"]), "expressGuardScore", "robberyGuardScore");
  play(road.club, "expressScore", "robberyScore");
  if (raided > saved) {
    tour.set("lost",
             sponsorRewardOfKind(tour["sponsorId"], "baseReward")["m"].num() * raidSharePercent / 100);
    battle.set("robberyReward", {{"baseReward", {{"contents", {{"m", tour["lost"]}}}}}});
  }
  road.addToJournal(battle);
}

void arrive(const EscortState& road, const Value& tour) {
  tour.set("status", Over);
  if (road.state.add("arrived", 1).toint() % 2 == 0) meetRaider(road, tour);
}

void goOn(const EscortState& road) {
  for (const Value& tour : road.state["tours"].items()) {
    if (tour["status"] == Underway && untilArrival(road, tour) <= 0) arrive(road, tour);
    if (tour["status"] != Signed || tour.has("guard")) continue;
    const Value request = road.state["asked"];
    for (const auto& [pid, since] : request.entries())
      if (secondsSince(road.club, request, pid.text()) >= untilGuarded) tour.set("guard", pid);
  }
}

Value toursOf(const EscortState& road) {
  goOn(road);
  const Value shown = Value::list();
  for (const Value& tour : road.state["tours"].items()) {
    const Value one = {{"sponsorId", tour["sponsorId"]},
                       {"status", tour["status"]},
                       {"receiveGift", tour["receiveGift"].isTrue()},
                       {"sponsorReward", sponsorRewards(tour["sponsorId"])}};
    if (tour["status"] == Underway) one.set("remainTime", untilArrival(road, tour));
    if (tour.has("lost")) one.set("robberyBaseRewardCount", tour["lost"]);
    if (tour.has("guard")) one.set("guardPlayer", managerRow(tour["guard"]));
    shown.push(one);
  }
  return {{"transport", {{"express", shown}}}};
}

Value tourThatIs(const EscortState& road, int state, const char* why) {
  goOn(road);
  for (const Value& tour : road.state["tours"].items())
    if (tour["status"] == state && !tour["receiveGift"].isTrue()) return tour;
  throw Refused{why};
}

bool isFree(const EscortState& road) {
  return std::ranges::all_of(road.state["tours"].elements(),
                             [](const Value& tour) { return tour["receiveGift"].isTrue(); });
}

int waitingRewardCount(const EscortState& road) {
  const auto waits = [&](const Value& tour) {
    const bool hasArrived =
        tour["status"] == Over || (tour["status"] == Underway && untilArrival(road, tour) <= 0);
    return hasArrived && !tour["receiveGift"].isTrue();
  };
  return static_cast<int>(std::ranges::count_if(road.state["tours"].elements(), waits));
}

bool hasSponsors(const EscortState& road) {
  return road.remainingToday("signed", escortLimitsAndPrices()["sponsorNum"]) > 0;
}

// Bargaining needs this check, too, because it can cost diamonds.
void expectOffer(const EscortState& road) {
  if (!isFree(road)) throw Refused{"Collect the reward for your last tour first."};
  if (!hasSponsors(road)) throw Refused{"You can't sign any more sponsors today."};
}

Value offer(const EscortState& road) {
  return Value::joined({{"sponsorId", road.state["level"]}}, sponsorRewards(road.state["level"]));
}

Value sign(const EscortState& road) {
  expectOffer(road);
  road.count("signed");
  road.state["tours"].mutableElements().clear();
  road.state["tours"].push({{"sponsorId", road.state["level"]}, {"status", Signed}});
  road.state.set("asked", Value::record());
  return toursOf(road);
}

Value start(const EscortState& road) {
  const Value tour = tourThatIs(road, Signed, "No sponsor has signed.");
  tour.set("status", Underway);
  tour.set("ends", road.club.now() + tourTakes);
  road.state.set("level", 1);
  return toursOf(road);
}

Value receive(const EscortState& road) {
  const Value tour = tourThatIs(road, Over, "There is nothing to collect."), total = Value::record();
  tour.set("receiveGift", true);
  for (const char* kind : {"baseReward", "specialReward"})
    addReward(total, sponsorRewardOfKind(tour["sponsorId"], kind));
  total.add("m", -tour["lost"].num());
  return {{"gift", road.club.give(total)}};
}

void expectBetterSponsor(const EscortState& road) {
  expectOffer(road);
  if (road.state["level"] == escorts::bestSponsorLevel) throw Refused{"You already have the best sponsor."};
}

Value bargain(const EscortState& road) {
  expectBetterSponsor(road);
  const double before = today(road.club)["bargains"].num(),
               free = escortLimitsAndPrices()["talkFreeNum"].num();
  road.count("bargains");
  const Value reply = Value::record();
  if (before >= free)
    reply.set("cost",
              road.club.pay("d", priceAfterPurchases(before - free, escortLimitsAndPrices()["talkPrice"])));
  const int step = std::max(0, road.draw(4) - 1);
  road.state.set("level", std::min(road.state["level"].toint() + step, escorts::bestSponsorLevel));
  reply.set("contents", {{"preSponsor", offer(road)}, {"cs_times", free - before - 1}});
  return reply;
}

Value signBest(const EscortState& road) {
  expectBetterSponsor(road);
  const Value cost = road.club.pay("d", escortLimitsAndPrices()["oneButtonPrice"].num());
  road.state.set("level", escorts::bestSponsorLevel);
  return {{"contents", {{"preSponsor", offer(road)}}}, {"cost", cost}};
}

Value index(const EscortState& road, bool asksForAnother) {
  const Value reply = toursToRaid(road, asksForAnother), own = toursOf(road)["transport"];
  if (isFree(road) && hasSponsors(road)) {
    own.set("preSponsor", offer(road));
    own.set("status", Offered);
  }
  own.set("sign_times", today(road.club)["signed"].num());
  own.set("map_times", road.remainingToday("maps", escortLimitsAndPrices()["mapFreeNum"]));
  own.set("cs_times", escortLimitsAndPrices()["talkFreeNum"].num() - today(road.club)["bargains"].num());
  own.set("robbery_times", road.remainingToday("raids", escortLimitsAndPrices()["stealNum"]));
  reply.set("transport", own);
  return reply;
}

// ---- The journal ----

Value guardReward(const Value& guarded) {
  return {{"baseReward", {{"contents", {{"m", guarded["money"]}}}}}};
}

Value journal(const EscortState& road) {
  const auto with = [&](const Value& record) { return Value::joined(managerRow(record["manager"]), record); };
  const Value battles = Value::list(), marked = Value::list(), guarded = Value::list();
  for (const Value& one : road.state["battles"].items())
    battles.push(Value::joined(with(one), {{"markStatus", road.state["marks"].has(one["manager"])}}));
  for (const auto& [pid, since] : road.state["marks"].entries()) marked.push(managerRow(pid));
  for (const Value& one : road.state["guarded"].items())
    guarded.push(Value::joined(with(one), {{"reward", guardReward(one)}}));
  road.state.set("news", 0);
  return {{"battle", battles}, {"markPlayers", marked}, {"guardPlayer", guarded}};
}

SERVE([](const TrialClub& club, GameServer& server) {
  const EscortState road{club, server};
  server.on("transport/index", [=](const Value& body) { return index(road, body["refresh"].isTrue()); });
  server.on("transport/changeRandSponsor", [=](const Value&) { return bargain(road); });
  server.on("transport/changeMaxSponsor", [=](const Value&) { return signBest(road); });
  server.on("transport/sign", [=](const Value&) { return sign(road); });
  server.on("transport/start", [=](const Value&) { return start(road); });
  server.on("transport/over", [=](const Value&) { return toursOf(road); });
  server.on("transport/receive", [=](const Value&) { return receive(road); });
  server.on("transport/battleLog", [=](const Value&) { return journal(road); });
  server.on("transport/mark", [=](const Value& body) -> Value {
    requireExistingManager(body["markPlayerId"]);
    road.state["marks"].set(body["markPlayerId"], 1);
    return Value::record();
  });
  server.on("transport/removeMark", [=](const Value& body) -> Value {
    road.state["marks"].take(body["markPlayerId"]);
    return Value::record();
  });
  server.counter("transport", [=] { return Value(waitingRewardCount(road)); });
  server.counter("transportLog", [=] { return road.state["news"]; });
});

}  // namespace
}  // namespace club
