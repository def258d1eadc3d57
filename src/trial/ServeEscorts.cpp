// Escorts: tours for sponsors, and raids on those of other managers. A friend who is asked to guard one comes
// after some seconds, and every second tour meets a raider.
#include <algorithm>

#include "core/Tables.h"
#include "game/match/MatchConstants.h"
#include "libs/Durations.h"
#include "trial/Grounds.h"
#include "trial/Guilds.h"
#include "trial/Serve.h"

namespace club {
namespace {

constexpr double tourTakes = 30 * aMinute, mapLasts = 2 * anHour, untilGuarded = 5;  // seconds
constexpr int best = 5, mapTours = 6, guardsADay = 3, shareOfARaid = 10;             // in percent
constexpr size_t inJournal = 20;
constexpr int raidsOn[] = {0, 2, 3, 4, 5, 5};  // a tour, by its sponsor

constexpr int Offered = 1, Signed = 2, Underway = 3, Over = 4;  // states of a tour

// On a tour of long ago, for the journal
Value aRaid() { return Value::record({{"manager", "manager7"}, {"expressScore", 2}, {"robberyScore", 1}}); }

// What the club has on the road, and what it remembers. A raid of two matches stands in `raids` between them.
struct Road {
  SampleAccount club;
  GameServer& server;
  Value state = club.remembered("escorts", {{"level", 1},
                                            {"draws", 0},
                                            {"tours", Value::list()},
                                            {"map", Value::list()},
                                            {"raids", Value::record()},
                                            {"battles", Value::list({aRaid()})},
                                            {"guarded", Value::list()},
                                            {"marks", Value::record()},
                                            {"asked", Value::record()},
                                            {"requests", Value::record()},
                                            {"news", 1}});

  Value done() const { return today(club, server); }
  int draw(int most) const {  // chance goes round
    state.set("draws", state["draws"].num() + 1);
    return state["draws"].toint() * 7 % most;
  }
};

Value prices() { return tables()["TeamSponsor"]["1"]; }

// How often he may still do something today; what is free then costs nothing.
double left(const Road& road, const char* what, const Value& most) {
  return std::max(0.0, most.num() - road.done()[what].num());
}
void count(const Road& road, const char* what) {
  const Value done = road.done();
  done.set(what, done[what].num() + 1);
}

// ---- What a tour pays ----

Value payOf(const Value& sponsor, const char* kind) {
  const Value total = Value::record();
  for (const auto& [id, times] : tables()["SponsorUpgrade"][sponsor.text()][kind].entries())
    addReward(total, tables()["SponsorBaseReward"][id]["contents"]);
  return total;
}

Value rewardsOf(const Value& sponsor) {
  const Value rewards = {{"baseReward", {{"contents", payOf(sponsor, "baseReward")}}}};
  if (const Value extra = payOf(sponsor, "specialReward"); extra.size() > 0)
    rewards.set("specialReward", {{"contents", extra}});
  return rewards;
}

// ---- Own tours ----

double untilArrival(const Road& road, const Value& tour) {
  return timeLeft(road.server, tour, "ends", tourTakes);
}

void keepInJournal(const Road& road, const Value& battle) {
  const Value battles = road.state["battles"];
  battles.insert(0, battle);
  if (battles.size() > inJournal) battles.take(inJournal);
  road.state.set("news", road.state["news"].num() + 1);
}

// Against the guard first, if there is one, and then against the club itself
void meetRaider(const Road& road, const Value& tour) {
  const Value raider = pidOf(road.draw(managersThere)), battle = {{"manager", raider}};
  double saved = 0, raided = 0;
  const auto play = [&](const SampleAccount& club, const char* own, const char* his) {
    const Value end = playUnseen(road.club, matchAgainst(club, clubOf(raider), match::MatchType::TRANSPORT));
    battle.set(own, end["player"]["score"]);
    battle.set(his, end["opponent"]["score"]);
    saved += end["player"]["score"].num();
    raided += end["opponent"]["score"].num();
  };
  if (tour.has("guard")) play(clubOf(tour["guard"]), "expressGuardScore", "robberyGuardScore");
  play(road.club, "expressScore", "robberyScore");
  if (raided > saved) {
    tour.set("lost", payOf(tour["sponsorId"], "baseReward")["m"].num() * shareOfARaid / 100);
    battle.set("robberyReward", {{"baseReward", {{"contents", {{"m", tour["lost"]}}}}}});
  }
  keepInJournal(road, battle);
}

void arrive(const Road& road, const Value& tour) {
  tour.set("status", Over);
  road.state.set("arrived", road.state["arrived"].num() + 1);
  if (road.state["arrived"].toint() % 2 == 0) meetRaider(road, tour);
}

void goOn(const Road& road) {
  for (const Value& tour : road.state["tours"].items()) {
    if (tour["status"] == Underway && untilArrival(road, tour) <= 0) arrive(road, tour);
    if (tour["status"] != Signed || tour.has("guard")) continue;
    const Value asked = road.state["asked"];
    for (const auto& [pid, since] : asked.entries())
      if (timeSince(road.server, asked, pid.text()) >= untilGuarded) tour.set("guard", pid);
  }
}

Value toursOf(const Road& road) {
  goOn(road);
  const Value shown = Value::list();
  for (const Value& tour : road.state["tours"].items()) {
    const Value one = {{"sponsorId", tour["sponsorId"]},
                       {"status", tour["status"]},
                       {"receiveGift", tour["receiveGift"].truth()},
                       {"sponsorReward", rewardsOf(tour["sponsorId"])}};
    if (tour["status"] == Underway) one.set("remainTime", untilArrival(road, tour));
    if (tour.has("lost")) one.set("robberyBaseRewardCount", tour["lost"]);
    if (tour.has("guard")) one.set("guardPlayer", lineOf(tour["guard"]));
    shown.push(one);
  }
  return {{"transport", {{"express", shown}}}};
}

Value tourThatIs(const Road& road, int state, const char* why) {
  goOn(road);
  for (const Value& tour : road.state["tours"].items())
    if (tour["status"] == state && !tour["receiveGift"].truth()) return tour;
  throw Refused{why};
}

bool isFree(const Road& road) {
  return std::ranges::all_of(road.state["tours"].elements(),
                             [](const Value& tour) { return tour["receiveGift"].truth(); });
}

bool hasSponsors(const Road& road) { return left(road, "signed", prices()["sponsorNum"]) > 0; }

// A bargain is paid for, so there must be somebody to sign.
void expectOffer(const Road& road) {
  if (!isFree(road)) throw Refused{"Finish your running tour first."};
  if (!hasSponsors(road)) throw Refused{"No more sponsors today."};
}

Value offer(const Road& road) {
  return Value::joined({{"sponsorId", road.state["level"]}}, rewardsOf(road.state["level"]));
}

Value sign(const Road& road) {
  expectOffer(road);
  count(road, "signed");
  road.state["tours"].elements().clear();
  road.state["tours"].push({{"sponsorId", road.state["level"]}, {"status", Signed}});
  road.state.set("asked", Value::record());
  return toursOf(road);
}

Value start(const Road& road) {
  const Value tour = tourThatIs(road, Signed, "No sponsor has signed.");
  tour.set("status", Underway);
  tour.set("ends", road.server.now() + tourTakes);
  road.state.set("level", 1);
  return toursOf(road);
}

Value receive(const Road& road) {
  const Value tour = tourThatIs(road, Over, "There is nothing to collect."), total = Value::record();
  tour.set("receiveGift", true);
  for (const char* kind : {"baseReward", "specialReward"}) addReward(total, payOf(tour["sponsorId"], kind));
  total.set("m", total["m"].num() - tour["lost"].num());
  return {{"gift", road.club.give(total)}};
}

// Free ones first; then each costs more than the one before.
Value bargain(const Road& road) {
  expectOffer(road);
  const double before = road.done()["bargains"].num(), free = prices()["talkFreeNum"].num();
  count(road, "bargains");
  const Value talk = prices()["talkPrice"], reply = Value::record();
  if (before >= free) {
    const auto paid = static_cast<size_t>(before - free);
    reply.set("cost", road.club.pay("d", talk[std::min(paid, talk.size() - 1)].num()));
  }
  const int step = road.draw(4) - 1;  // a step down, the same, or up to two steps up
  road.state.set("level", std::clamp(road.state["level"].toint() + step, 1, best));
  reply.set("contents", {{"preSponsor", offer(road)}, {"cs_times", free - before - 1}});
  return reply;
}

Value signBest(const Road& road) {
  expectOffer(road);
  const Value cost = road.club.pay("d", prices()["oneButtonPrice"].num());
  road.state.set("level", best);
  return {{"contents", {{"preSponsor", offer(road)}}}, {"cost", cost}};
}

// ---- Tours of others ----

double untilGone(const Road& road, const Value& tour) {
  return timeLeft(road.server, tour, "ends", mapLasts);
}

void drawMap(const Road& road) {
  const Value map = Value::list();
  const int first = road.draw(managersThere);
  for (int place = 0; place < mapTours; ++place) {
    const int sponsor = place % best + 1;
    const Value tour = {{"pid", pidOf(first + 5 * place)},
                        {"sponsorId", sponsor},
                        {"base", raidsOn[sponsor]},
                        {"special", sponsor > 1 ? 1 : 0},
                        {"lost", 0},
                        {"raids", Value::list()},
                        {"ends", road.server.now() + mapLasts}};
    if (place % 2 == 1) tour.set("guard", pidOf(first + 5 * place + 2));
    map.push(tour);
  }
  road.state.set("map", map);
}

Value mapOf(const Road& road) {
  const Value shown = Value::list();
  for (const Value& tour : road.state["map"].items())
    shown.push({{"pid", tour["pid"]},
                {"name", lineOf(tour["pid"])["name"]},
                {"sponsorId", tour["sponsorId"]},
                {"robberyRewardTimes", tour["base"]},
                {"robberySpecialRewardTimes", tour["special"]},
                {"remainTime", untilGone(road, tour)},
                {"markStatus", road.state["marks"].has(tour["pid"])}});
  return shown;
}

Value tourOn(const Road& road, const Value& pid) {
  for (const Value& tour : road.state["map"].items())
    if (tour["pid"].text() == pid.text() && untilGone(road, tour) > 0) return tour;
  return {};
}
Value tourOf(const Road& road, const Value& pid) {
  const Value tour = tourOn(road, pid);
  if (tour.absent()) throw Refused{"This tour has arrived."};
  return tour;
}

Value express(const Road& road, const Value& pid) {
  const Value tour = tourOf(road, pid), sponsor = tour["sponsorId"];
  const Value shown = Value::joined(lineOf(pid), {{"sponsorId", sponsor},
                                                  {"sponsorReward", rewardsOf(sponsor)},
                                                  {"maxBaseRewardRobberyTimes", raidsOn[sponsor.toint()]},
                                                  {"maxSpecialRewardRobberyTimes", 1},
                                                  {"robberyRewardTimes", tour["base"]},
                                                  {"robberySpecialRewardTimes", tour["special"]},
                                                  {"robberyBaseRewardCount", tour["lost"]},
                                                  {"matchData", tour["raids"].clone()}});
  shown.set("vip", shown["vip"]["lvl"]);
  if (tour.has("guard")) shown.set("guardPlayer", lineOf(tour["guard"]));
  const Value raid = {{"baseRewardRobberyPercent", shareOfARaid / 100.0}};
  if (tour["special"].num() > 0) raid.set("specialRewardRobberyCount", 1);
  return {{"express", shown}, {"robberyReward", raid}};
}

Value index(const Road& road, bool asksForAnother) {
  Value cost;
  const double free = left(road, "maps", prices()["mapFreeNum"]);
  if (asksForAnother && free <= 0) cost = road.club.pay("d", prices()["mapPrice"].num());
  if (asksForAnother) count(road, "maps");
  const Value map = road.state["map"];
  if (asksForAnother || map.size() == 0 || untilGone(road, map[0]) <= 0) drawMap(road);

  const Value own = toursOf(road)["transport"];
  if (isFree(road) && hasSponsors(road)) {
    own.set("preSponsor", offer(road));
    own.set("status", Offered);
  }
  own.set("sign_times", road.done()["signed"].num());
  own.set("map_times", left(road, "maps", prices()["mapFreeNum"]));
  own.set("cs_times", prices()["talkFreeNum"].num() - road.done()["bargains"].num());
  own.set("robbery_times", left(road, "raids", prices()["stealNum"]));
  const Value reply = {{"transport", own},
                       {"express", mapOf(road)},
                       {"mapRefreshRemainTime", untilGone(road, road.state["map"][0])}};
  if (cost.isRecord()) reply.set("cost", cost);
  return reply;
}

// ---- A raid ----

// A part of the money, and the special reward by the chance that its sponsor is known for
Value takeFrom(const Road& road, const Value& tour) {
  const Value sponsor = tour["sponsorId"], taken = Value::record();
  const double share = payOf(sponsor, "baseReward")["m"].num() * shareOfARaid / 100;
  taken.set("baseReward", {{"contents", {{"m", share}}}});
  tour.set("base", tour["base"].num() - 1);
  tour.set("lost", tour["lost"].num() + share);
  const double chance = tables()["SponsorUpgrade"][sponsor.text()]["specialRewardStealprobability"].num();
  if (tour["special"].num() > 0 && road.draw(100) < chance) {
    taken.set("specialReward", {{"contents", payOf(sponsor, "specialReward")}});
    tour.set("special", 0);
  }
  return taken;
}

Value matchIn(const Road& road, const Value& opponent, const Played& played) {
  const Value rival = lineOf(opponent), own = lineOf(road.club);
  return {{"robberyScore", played.goals()}, {"opponentScore", played.against()},
          {"robberyName", own["name"]},     {"opponentName", rival["name"]},
          {"robberyLogo", own["logo"]},     {"opponentLogo", rival["logo"]},
          {"opponentId", opponent}};
}

void record(const Road& road, const Value& raid, const Value& taken, bool isWon) {
  const Value matches = raid["matches"], last = matches[matches.size() - 1];
  const Value battle = {{"manager", raid["pid"]},
                        {"expressScore", last["opponentScore"]},
                        {"robberyScore", last["robberyScore"]}};
  if (matches.size() > 1) {
    battle.set("expressGuardScore", matches[0]["opponentScore"]);
    battle.set("robberyGuardScore", matches[0]["robberyScore"]);
  }
  if (isWon) battle.set("robberyReward", taken);
  keepInJournal(road, battle);
}

Value settle(const Road& road, const Value& id, const Value& opponent, const Played& played) {
  const Value raid = road.state["raids"][id], tour = tourOn(road, raid["pid"]);
  raid["matches"].push(matchIn(road, opponent, played));
  const Value settlement = {{"match", raid["matches"].clone()},
                            {"robberyId", id},
                            {"express", Value::record()},
                            {"robberyReward", Value::record()}};
  if (raid.has("guard")) settlement["express"].set("guardPlayer", lineOf(raid["guard"]));
  if (raid.has("guard") && raid["matches"].size() == 1) return settlement;

  double goals = 0, against = 0;
  for (const Value& match : raid["matches"].items()) {
    goals += match["robberyScore"].num();
    against += match["opponentScore"].num();
  }
  const bool isWon = goals > against, takes = isWon && tour["base"].num() > 0;  // it may have arrived
  const Value taken = takes ? takeFrom(road, tour) : Value::record(), total = Value::record();
  for (const auto& [kind, reward] : taken.entries()) addReward(total, reward["contents"]);
  record(road, raid, taken, isWon);
  if (tour.isRecord())
    tour["raids"].push({{"win", isWon},
                        {"robbery_t", road.server.now()},
                        {"name", lineOf(road.club)["name"]},
                        {"robberyReward", taken.clone()}});
  road.state["raids"].take(id);
  settlement.set("robberyReward", taken);
  settlement.set("reward", road.club.give(total));
  return settlement;
}

Value lineUpFor(const Road& road, const Value& tid) {
  if (tid.absent()) return {};
  for (const Value& team : road.club.player["teams"]["teams"].items())
    if (team["tid"] == tid) return team;
  return {};
}

Value battle(const Road& road, const Value& body) {
  Value id = body["robberyId"];
  if (id.absent()) {
    const Value tour = tourOf(road, body["transportPlayerId"]);
    if (left(road, "raids", prices()["stealNum"]) <= 0) throw Refused{"You have no raids left today."};
    if (tour["base"].num() <= 0) throw Refused{"This tour has been raided often enough."};
    count(road, "raids");
    id = "r" + road.state["draws"].text() + "-" + road.done()["raids"].text();
    road.state["raids"].clear();  // one that he has given up between its matches
    road.state["raids"].set(id, {{"pid", tour["pid"]}, {"matches", Value::list()}});
    if (tour.has("guard")) road.state["raids"][id].set("guard", tour["guard"]);
  }
  const Value raid = road.state["raids"][id];
  if (raid.absent()) throw Refused{"This raid is over."};
  const Value opponent = raid[raid.has("guard") && raid["matches"].size() == 0 ? "guard" : "pid"];
  const Value match =
      matchAgainst(road.club, clubOf(opponent), match::MatchType::TRANSPORT, lineUpFor(road, body["ptid"]));
  return {{"matchData", beginMatch(road.club, road.server, match, [=](const Played& played) {
             return settle(road, id, opponent, played);
           })}};
}

// ---- Guards ----

Value candidates(const Road& road, const Value& pids) {
  const Value all = Value::list();
  for (const Value& pid : pids.items())
    all.push(Value::joined(lineOf(pid),
                           {{"gd_times", guardsADay}, {"applyGuardStatus", road.state["asked"].has(pid)}}));
  return all;
}

Value friendsOf(const SampleAccount& club) {
  const Value pids = Value::list();
  for (const auto& [pid, since] : club.remembered("friends")["friends"].entries()) pids.push(pid);
  return pids;
}

Value colleaguesOf(const SampleAccount& club) {
  const Value pids = Value::list();
  if (isInGuild(club))
    for (const auto& [pid, member] : ownGuild(club)["members"].entries())
      if (pid != club.info["_id"]) pids.push(pid);
  return pids;
}

// Every day somebody else wants his tour guarded.
void letOneAsk(const Road& road) {
  const Value done = road.done(), state = road.state;
  if (done["guardWanted"].truth()) return;
  done.set("guardWanted", true);
  const int before = state["asking"].toint();
  state.set("asking", before + 1);
  state.set("requests", Value::record({{pidOf(12 + 5 * before), 1 + (before + 2) % best}}));
}

Value requests(const Road& road) {
  const Value all = Value::list();
  for (const auto& [pid, sponsor] : road.state["requests"].entries())
    all.push(Value::joined(Value::joined(lineOf(pid), {{"sponsorId", sponsor}}), rewardsOf(sponsor)));
  return all;
}

// What he has guarded pays a part of its reward.
Value accept(const Road& road, const Value& pid) {
  const Value sponsor = road.state["requests"].take(pid);
  if (sponsor.absent()) throw Refused{"Somebody else guards this tour."};
  const double money = payOf(sponsor, "baseReward")["m"].num() * shareOfARaid / 100;
  const Value guarded = road.state["guarded"], last = guarded[guarded.size() - 1];
  guarded.push({{"_id", last["_id"].num() + 1}, {"manager", pid}, {"money", money}});
  if (guarded.size() > inJournal && guarded[0]["status"].truth()) guarded.take(0);
  road.state.set("news", road.state["news"].num() + 1);
  return Value::record();
}

Value guardReward(const Value& guarded) {
  return {{"baseReward", {{"contents", {{"m", guarded["money"]}}}}}};
}

Value receiveGuarded(const Road& road, const Value& id) {
  for (const Value& guarded : road.state["guarded"].items()) {
    if (guarded["_id"].text() != id.text() || guarded["status"].truth()) continue;
    guarded.set("status", true);
    return {{"gift", road.club.give({{"m", guarded["money"]}})}};
  }
  throw Refused{"You have collected this already."};
}

// ---- The journal ----

Value journal(const Road& road) {
  const auto with = [&](const Value& record) { return Value::joined(lineOf(record["manager"]), record); };
  const Value battles = Value::list(), marked = Value::list(), guarded = Value::list();
  for (const Value& one : road.state["battles"].items())
    battles.push(Value::joined(with(one), {{"markStatus", road.state["marks"].has(one["manager"])}}));
  for (const auto& [pid, since] : road.state["marks"].entries()) marked.push(lineOf(pid));
  for (const Value& one : road.state["guarded"].items())
    guarded.push(Value::joined(with(one), {{"reward", guardReward(one)}}));
  road.state.set("news", 0);
  return {{"battle", battles}, {"markPlayers", marked}, {"guardPlayer", guarded}};
}

SERVE([](const SampleAccount& club, GameServer& server) {
  const Road road{club, server};
  server.beforeEach([=] { letOneAsk(road); });
  server.on("transport/index", [=](const Value& body) { return index(road, body["refresh"].truth()); });
  server.on("transport/changeRandSponsor", [=](const Value&) { return bargain(road); });
  server.on("transport/changeMaxSponsor", [=](const Value&) { return signBest(road); });
  server.on("transport/sign", [=](const Value&) { return sign(road); });
  server.on("transport/start", [=](const Value&) { return start(road); });
  server.on("transport/over", [=](const Value&) { return toursOf(road); });
  server.on("transport/receive", [=](const Value&) { return receive(road); });
  server.on("transport/express", [=](const Value& body) { return express(road, body["expressPlayerId"]); });
  server.on("transport/battle", [=](const Value& body) { return battle(road, body); });
  server.on("transport/guardList", [=](const Value&) -> Value {
    return {{"friends", candidates(road, friendsOf(club))},
            {"guildMembers", candidates(road, colleaguesOf(club))}};
  });
  server.on("transport/guardApply", [=](const Value& body) -> Value {
    for (const auto& [pid, sid] : body["playerIds"].entries())
      road.state["asked"].set(pid, road.server.now());
    return Value::record();
  });
  server.on("transport/requestGuardList",
            [=](const Value&) -> Value { return {{"requestGuards", requests(road)}}; });
  server.on("transport/acceptGuard", [=](const Value& body) { return accept(road, body["playerId"]); });
  server.on("transport/guardReceive", [=](const Value& body) { return receiveGuarded(road, body["id"]); });
  server.on("transport/battleLog", [=](const Value&) { return journal(road); });
  server.on("transport/mark", [=](const Value& body) -> Value {
    road.state["marks"].set(body["markPlayerId"], 1);
    return Value::record();
  });
  server.on("transport/removeMark", [=](const Value& body) -> Value {
    road.state["marks"].take(body["markPlayerId"]);
    return Value::record();
  });
  server.counter("transportLog", [=] { return road.state["news"]; });
  server.counter("transportApply", [=]() -> Value { return road.state["requests"].size(); });
});

}  // namespace
}  // namespace club
