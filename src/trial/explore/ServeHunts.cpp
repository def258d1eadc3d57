// Two events, Treasure Hunt and On the Road, in which the player draws prizes and unlocks chests
#include <algorithm>
#include <string>
#include <vector>

#include "libs/Order.h"
#include "rules/AccountConstants.h"
#include "rules/GameRules.h"
#include "trial/Serve.h"
#include "trial/activities/Activities.h"
#include "trial/mail/Mail.h"

namespace club {
namespace {

constexpr int prizeCount = wheel::prizeCount;  // Treasure Hunt uses the lucky wheel's ring

struct Hunt {
  const char *kind, *name, *desc;
  const char *drawPath, *chestPath;  // request paths
  const char *severalDrawsKey, *severalDrawsPriceField;
  int drawsAtOnce, price, freeDrawCount, pointsPerDraw;
  std::vector<int> chestThresholds;  // in points

  int priceOf(int drawCount) const { return drawCount == 1 ? price : price * drawCount * 9 / 10; }
};
const Hunt treasureHunt = {.kind = "TimeLimitSnatch",
                           .name = "Treasure Hunt",
                           .desc = "Every draw wins a prize.",
                           .drawPath = "snatch/gacha",
                           .chestPath = "snatch/receiveReward",
                           .severalDrawsKey = "fiveGacha",
                           .severalDrawsPriceField = "fiveGachaPrice",
                           .drawsAtOnce = 5,
                           .price = 50,
                           .freeDrawCount = 0,
                           .pointsPerDraw = 1,
                           .chestThresholds = {5, 10, 25, 50}};
const Hunt onTheRoad = {.kind = "TimeLimitVisit",
                        .name = "On the Road",
                        .desc = "Each exploration earns a prize and 10 points.",
                        .drawPath = "visit/gacha",
                        .chestPath = "visit/receiveChestReward",
                        .severalDrawsKey = "tenGacha",
                        .severalDrawsPriceField = "tenGachaPrice",
                        .drawsAtOnce = 10,
                        .price = 60,
                        .freeDrawCount = 1,
                        .pointsPerDraw = 10,
                        .chestThresholds = {50, 100, 300, 800}};

Value stateOf(const TrialClub& club, const Hunt& hunt) {
  return club.modeState(hunt.kind, {{"count", 0}, {"points", 0}, {"had", Value::record()}});
}

Value prizeAt(int slot) {
  switch (slot % 4) {
    case 0: return {{"m", 20'000 * (1 + slot)}};
    case 1: return {{"item", makeItemList("1002", 1 + slot)}};
    case 2: return {{"cardPiece", makeItemList("generalPiece", 1 + slot / 2)}};
    default: return {{"d", 5 * slot}};
  }
}

Value chestsOf(const TrialClub& club, const Hunt& hunt) {
  const Value chests = Value::record(), state = stateOf(club, hunt);
  int id = 0;
  for (const int threshold : hunt.chestThresholds) {
    const std::string subID = std::to_string(++id);
    const int status = state["had"].has(subID) ? RewardStatus::Received
                                               : RewardStatus::statusFor(state["points"].num() >= threshold);
    chests.set(
        subID,
        {{"subID", subID}, {"condition", threshold}, {"status", status}, {"contents", {{"d", 20 * id}}}});
  }
  return chests;
}

bool hasEarnedChest(const Value& chests) {
  for (const auto& [id, chest] : chests.entries())
    if (chest["status"] == RewardStatus::Earned) return true;
  return false;
}

Value recordOf(const TrialClub& club, const Hunt& hunt) {
  const Value prizes = Value::record();
  for (int slot = 0; slot < prizeCount; ++slot)
    prizes.set(std::to_string(slot + 1), {{"contents", prizeAt(slot)}});
  const Value chests = chestsOf(club, hunt);
  const Value record = {{"ID", 1},
                        {"gacha", prizes},
                        {"chestReward", chests},
                        {"gachaCount", stateOf(club, hunt)["count"]},
                        {"oneGachaPrice", hunt.price},
                        {"waits", hasEarnedChest(chests)}};
  record.set(hunt.severalDrawsPriceField, hunt.priceOf(hunt.drawsAtOnce));
  record.set("serverTime", club.now());
  return record;
}

// ---- The ranking of On the Road ----

constexpr struct {
  int first, last, points, diamonds;
} bands[] = {{1, 1, 1000, 500}, {2, 3, 600, 300}, {4, 10, 300, 100}, {11, 50, 50, 30}};

int pointsOfManager(int number) { return 1200 - 25 * number; }

int rankFor(double points) {
  if (points <= 0) return 0;
  int rank = 1;
  while (rank <= managerCount && pointsOfManager(rank) >= points) ++rank;
  return rank;
}

void sendUnopened(const TrialClub& club, const Hunt& hunt) {
  const Value contents = Value::record();
  for (const auto& [id, chest] : chestsOf(club, hunt).entries())
    if (chest["status"] == RewardStatus::Earned) addReward(contents, chest["contents"]);
  if (contents.size() > 0)
    sendMail(club, hunt.name, "You have left chests behind. This was in them.", contents);
}

void sendRankReward(const TrialClub& club) {
  const double ownPoints = stateOf(club, onTheRoad)["points"].num();
  const int rank = rankFor(ownPoints);
  for (const auto& [first, last, points, diamonds] : bands)
    if (first <= rank && rank <= last && ownPoints >= points)
      sendMail(club, "Back from the Road", "Your rank on the road: " + std::to_string(rank) + ".",
               {{"d", diamonds}});
}

Value ranking(const TrialClub& club) {
  const double ownPoints = stateOf(club, onTheRoad)["points"].num();
  std::vector<Value> rows;
  for (const Value& manager : managers().items()) {
    const int number = static_cast<int>(rows.size()) + 1;
    rows.push_back({{"name", manager["name"]},
                    {"serverName", manager["serverName"]},
                    {"visitPoint", pointsOfManager(number)}});
  }
  rows.push_back(
      {{"name", club.info["name"]}, {"serverName", serverName(club.info["sid"])}, {"visitPoint", ownPoints}});
  std::ranges::stable_sort(rows, std::greater(), numericField("visitPoint"));
  return {{"rank", rankFor(ownPoints)}, {"visitPoint", ownPoints}, {"rankInfo", Value::list(rows)}};
}

Value road(const TrialClub& club) {
  const Value record = recordOf(club, onTheRoad), rewards = Value::record(),
              ownPoints = stateOf(club, onTheRoad)["points"].num();
  for (const auto& [first, last, points, diamonds] : bands)
    rewards.set(std::to_string(rewards.size() + 1), {{"topLimit", first},
                                                     {"downLimit", last},
                                                     {"visitThreshold", points},
                                                     {"contents", {{"d", diamonds}}}});
  record.set("activityEndTime", latestActivityPeriod(club, onTheRoad.kind).endsAt);
  record.set("freeTime", onTheRoad.freeDrawCount);
  record.set("oneGachaCount", stateOf(club, onTheRoad)["singles"].num());
  record.set("player", {{"rank", rankFor(ownPoints.num())}, {"visitPoint", ownPoints}});
  record.set("rankReward", rewards);
  return record;
}

REGISTER(ServerActivity,
         {.kind = treasureHunt.kind,
          .name = treasureHunt.name,
          .desc = treasureHunt.desc,
          .record = [](const TrialClub& club) { return recordOf(club, treasureHunt); },
          .durationDays = 7,
          .pauseDays = 7,
          .grantOtherRewards = [](const TrialClub& club) { sendUnopened(club, treasureHunt); }},
         {.kind = onTheRoad.kind,
          .name = onTheRoad.name,
          .desc = onTheRoad.desc,
          .record = road,
          .durationDays = 9,
          .pauseDays = 5,
          .grantOtherRewards = [](const TrialClub& club) {
            sendRankReward(club);
            sendUnopened(club, onTheRoad);
          }});

// ---- Draws ----

Value draw(const TrialClub& club, const Hunt& hunt, const Value& kind) {
  const Value state = stateOf(club, hunt), ids = Value::list(), total = Value::record();
  const bool isSingle = kind != hunt.severalDrawsKey,
             isFree = isSingle && state["singles"].num() < hunt.freeDrawCount;
  const int times = isSingle ? 1 : hunt.drawsAtOnce;
  const Value cost = club.pay("d", isFree ? 0 : hunt.priceOf(times));
  if (isSingle) state.add("singles", 1);
  for (int i = 0; i < times; ++i) {
    // In steps of 5, twelve draws win each of the twelve prizes once.
    const int slot = state.add("count", 1).toint() * 5 % prizeCount;
    ids.push(std::to_string(slot + 1));
    addReward(total, prizeAt(slot));
  }
  state.add("points", times * hunt.pointsPerDraw);
  return {
      {"cost", cost}, {"gachaRewardIDs", ids}, {"gachaCount", state["count"]}, {"gift", club.give(total)}};
}

Value openChest(const TrialClub& club, const Hunt& hunt, const Value& id) {
  const Value chest = chestsOf(club, hunt)[id.text()];
  if (chest["status"] != RewardStatus::Earned) throw Refused{"This chest is still locked or already empty."};
  stateOf(club, hunt)["had"].set(id.text(), 1);
  return {{"gift", club.give(chest["contents"])}};
}

SERVE([](const TrialClub& club, GameServer& server) {
  for (const Hunt& hunt : {treasureHunt, onTheRoad}) {
    server.on(hunt.drawPath, ifActive(club, hunt.kind, [=](const Value& body) {
                return draw(club, hunt, body["gachaType"]);
              }));
    server.on(hunt.chestPath, ifActive(club, hunt.kind, [=](const Value& body) {
                return openChest(club, hunt, body["rewardId"]);
              }));
  }
  server.on("visit/getPlayerVisitRank", [=](const Value&) { return ranking(club); });
});

}  // namespace
}  // namespace club
