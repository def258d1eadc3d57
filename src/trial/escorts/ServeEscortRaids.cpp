// Raids on other managers' tours: the map of tours, and the matches. A raider plays against the guard first,
// if the tour has one, and then against the owner.
#include <algorithm>

#include "core/Tables.h"
#include "libs/Durations.h"
#include "rules/GameRules.h"
#include "trial/Serve.h"
#include "trial/escorts/Escorts.h"
#include "trial/grounds/Grounds.h"
#include "trial/lineup/LineUps.h"

namespace club {
namespace {

constexpr double mapDuration = 2 * secondsPerHour;
constexpr int ownerDistance = 5;  // on the list of managers, so that the guards in between are other managers
// Successful raids allowed per tour, indexed by the sponsor's level
constexpr int maxRaidsBySponsor[] = {0, 2, 3, 4, 5, 5};

// ---- Other managers' tours ----

Value findOpenRaidId(const EscortState& escortState, const Value& pid) {
  for (const auto& [id, raid] : escortState.state["raids"].entries())
    if (raid["pid"].text() == pid.text()) return id;
  return {};
}

bool isUnderRaid(const EscortState& escortState, const Value& tour) {
  return escortState.secondsUntilArrival(tour) > 0 && !findOpenRaidId(escortState, tour["pid"]).isAbsent();
}

// `base` and `special` count how often raiders can still take the base reward and the special reward. `lost`
// is the money that they have taken.
Value newTour(const EscortState& escortState, int managerNumber, int index) {
  const Value requests = escortState.state["requests"];  // by managers who want the player to guard a tour
  while (requests.has(managerPid(managerNumber)) ||
         !findOpenRaidId(escortState, managerPid(managerNumber)).isAbsent())
    ++managerNumber;
  const int sponsor = index % escorts::bestSponsorLevel + 1;
  const Value tour = {{"pid", managerPid(managerNumber)},
                      {"sponsorId", sponsor},
                      {"base", maxRaidsBySponsor[sponsor]},
                      {"special", sponsor > 1 ? 1 : 0},
                      {"lost", 0},
                      {"raids", Value::list()},
                      {"ends", escortState.club.now() + mapDuration}};
  if (index % 2 == 1) tour.set("guard", managerPid(managerNumber + 2));
  return tour;
}

// A tour stays on the map until the player's raid on it is over.
void drawMap(const EscortState& escortState) {
  const Value map = Value::list(), oldMap = escortState.state["map"];
  const int first = escortState.nextNumberBelow(managerCount);
  for (int index = 0; index < escorts::maxToursOnMap; ++index)
    map.push(isUnderRaid(escortState, oldMap[index])
                 ? oldMap[index]
                 : newTour(escortState, first + ownerDistance * index, index));
  escortState.state.set("map", map);
}

double secondsUntilNewMap(const EscortState& escortState) {
  double seconds = 0;
  for (const Value& tour : escortState.state["map"].items())
    seconds = std::max(seconds, escortState.secondsUntilArrival(tour));
  return seconds;
}

Value mapOf(const EscortState& escortState) {
  const Value tours = Value::list();
  for (const Value& tour : escortState.state["map"].items())
    tours.push({{"pid", tour["pid"]},
                {"name", managerRow(tour["pid"])["name"]},
                {"sponsorId", tour["sponsorId"]},
                {"robberyRewardTimes", tour["base"]},
                {"robberySpecialRewardTimes", tour["special"]},
                {"remainTime", escortState.secondsUntilArrival(tour)},
                {"markStatus", escortState.state["marks"].has(tour["pid"])}});
  return tours;
}

Value findTour(const EscortState& escortState, const Value& pid) {
  for (const Value& tour : escortState.state["map"].items())
    if (tour["pid"].text() == pid.text() && escortState.secondsUntilArrival(tour) > 0) return tour;
  return {};
}
Value requireTour(const EscortState& escortState, const Value& pid) {
  const Value tour = findTour(escortState, pid);
  if (tour.isAbsent()) throw Refused{"This tour is already over."};
  return tour;
}

Value express(const EscortState& escortState, const Value& pid) {
  const Value tour = requireTour(escortState, pid), sponsor = tour["sponsorId"];
  const Value details = Value::joinDisjointRecords(
      managerRow(pid), {{"sponsorId", sponsor},
                        {"sponsorReward", sponsorRewards(sponsor)},
                        {"maxBaseRewardRobberyTimes", maxRaidsBySponsor[sponsor.toint()]},
                        {"maxSpecialRewardRobberyTimes", 1},
                        {"robberyRewardTimes", tour["base"]},
                        {"robberySpecialRewardTimes", tour["special"]},
                        {"robberyBaseRewardCount", tour["lost"]},
                        {"matchData", tour["raids"].clone()}});
  details.set("vip", details["vip"]["lvl"]);
  if (tour.has("guard")) details.set("guardPlayer", managerRow(tour["guard"]));
  const Value raid = {{"baseRewardRobberyPercent", raidSharePercent / 100.0}};
  if (tour["special"].num() > 0)
    for (const auto& [kind, goods] : sponsorRewardOfKind(sponsor, "specialReward").entries())
      raid.set("specialRewardRobberyCount", goods.isList() ? goods[0]["num"] : goods);
  return {{"express", details},
          {"robberyReward", raid},
          {"keepsRaids", true},
          {"hasOpenRaid", !findOpenRaidId(escortState, pid).isAbsent()}};
}

// ---- A raid ----

Value takeLoot(const EscortState& escortState, const Value& tour) {
  const Value sponsor = tour["sponsorId"];
  const double share = raidedMoney(sponsor);
  const Value loot = {{"baseReward", {{"contents", {{"m", share}}}}}};
  tour.add("base", -1);
  tour.add("lost", share);
  const double chance = tables()["SponsorUpgrade"][sponsor.text()]["specialRewardStealprobability"].num();
  if (tour["special"].num() > 0 && escortState.nextNumberBelow(100) < chance) {
    loot.set("specialReward", {{"contents", sponsorRewardOfKind(sponsor, "specialReward")}});
    tour.set("special", 0);
  }
  return loot;
}

Value matchRow(const EscortState& escortState, const Value& opponent, const PlayedMatch& played) {
  const Value rival = managerRow(opponent), player = managerRow(escortState.club);
  return {{"robberyScore", played.goalsFor()},
          {"opponentScore", played.goalsAgainst()},
          {"robberyName", player["name"]},
          {"opponentName", rival["name"]},
          {"robberyLogo", player["logo"]},
          {"opponentLogo", rival["logo"]},
          {"opponentId", opponent}};
}

Value applyResult(const EscortState& escortState, const Value& pid, const Value& opponent,
                  const PlayedMatch& played) {
  const Value id = findOpenRaidId(escortState, pid), raid = escortState.state["raids"][id],
              tour = findTour(escortState, pid);
  raid["matches"].push(matchRow(escortState, opponent, played));
  const Value settlement = {{"match", raid["matches"].clone()},
                            {"robberyId", id},
                            {"express", Value::record()},
                            {"robberyReward", Value::record()}};
  if (raid.has("guard")) settlement["express"].set("guardPlayer", managerRow(raid["guard"]));
  if (raid.has("guard") && raid["matches"].size() == 1) return settlement;

  double goals = 0, conceded = 0;
  for (const Value& match : raid["matches"].items()) {
    goals += match["robberyScore"].num();
    conceded += match["opponentScore"].num();
  }
  // `tour` is absent if the tour arrived during the match
  const bool isWon = goals > conceded, canLoot = isWon && tour["base"].num() > 0;
  const Value loot = canLoot ? takeLoot(escortState, tour) : Value::record(), total = Value::record();
  for (const auto& [kind, reward] : loot.entries()) addReward(total, reward["contents"]);
  if (tour.isRecord())
    tour["raids"].push({{"win", isWon},
                        {"robbery_t", escortState.club.now()},
                        {"name", managerRow(escortState.club)["name"]},
                        {"robberyReward", loot.clone()}});
  escortState.state["raids"].take(id);
  settlement.set("robberyReward", loot);
  settlement.set("reward", escortState.club.give(total));
  return settlement;
}

void forgetRaidsOnArrivedTours(const EscortState& escortState) {
  for (const auto& [id, raid] : escortState.state["raids"].clone().entries())
    if (findTour(escortState, raid["pid"]).isAbsent()) escortState.state["raids"].take(id);
}

// A raid begins with the result of its first match.
void beginRaid(const EscortState& escortState, const Value& raid) {
  if (escortState.remainingToday("raids", escortLimitsAndPrices()["stealNum"]) <= 0)
    throw Refused{"You have no raids left today."};
  escortState.count("raids");
  forgetRaidsOnArrivedTours(escortState);
  const std::string id = "r" + escortState.state["draws"].text() + "-" + escortState.today()["raids"].text();
  escortState.state["raids"].set(id, raid.clone());
}

Value newRaid(const Value& tour) {
  if (tour["base"].num() <= 0) throw Refused{"This tour can't be raided again."};
  const Value raid = {{"pid", tour["pid"]}, {"matches", Value::list()}};
  if (tour.has("guard")) raid.set("guard", tour["guard"]);
  return raid;
}

Value battle(const EscortState& escortState, const Value& body) {
  Value id = body["robberyId"];
  if (id.isAbsent())
    id = findOpenRaidId(escortState, requireTour(escortState, body["transportPlayerId"])["pid"]);
  const bool isNew = id.isAbsent();
  const Value raid =
      isNew ? newRaid(requireTour(escortState, body["transportPlayerId"])) : escortState.state["raids"][id];
  if (raid.isAbsent()) throw Refused{"This raid is over."};
  const Value pid = raid["pid"],
              opponent = raid.has("guard") && raid["matches"].size() == 0 ? raid["guard"] : pid;
  const Value match = matchAgainst(escortState.club, clubOf(opponent), match::MatchType::TRANSPORT,
                                   findLineUp(escortState.club, body["ptid"]));
  applyGrassAndWeather(escortState.club, "Transport", match);
  return {{"matchData",
           beginMatch(
               escortState.club, escortState.server, match,
               [=](const PlayedMatch& played) { return applyResult(escortState, pid, opponent, played); },
               [=]() -> Value {
                 if (isNew) beginRaid(escortState, raid);
                 return {};
               })}};
}

SERVE([](const TrialClub& club, GameServer& server) {
  const EscortState escortState{club, server};
  server.on("transport/express",
            [=](const Value& body) { return express(escortState, body["expressPlayerId"]); });
  server.on("transport/battle", [=](const Value& body) { return battle(escortState, body); });
});

}  // namespace

Value offerToursToRaid(const EscortState& escortState, bool wantsNewTours) {
  const Value reply = Value::record();
  if (wantsNewTours && escortState.remainingToday("maps", escortLimitsAndPrices()["mapFreeNum"]) <= 0)
    reply.set("cost", escortState.club.pay("d", escortLimitsAndPrices()["mapPrice"].num()));
  if (wantsNewTours) escortState.count("maps");
  if (wantsNewTours || secondsUntilNewMap(escortState) <= 0) drawMap(escortState);
  reply.set("express", mapOf(escortState));
  reply.set("mapRefreshRemainTime", secondsUntilNewMap(escortState));
  return reply;
}

}  // namespace club
