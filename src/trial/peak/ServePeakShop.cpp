// The duel store: mystery boxes, and eight offers that change every four hours
#include <vector>

#include "core/Tables.h"
#include "libs/Durations.h"
#include "rules/Prices.h"
#include "trial/Serve.h"
#include "trial/peak/Peak.h"

namespace club {
namespace {

constexpr int offerCount = 8;
constexpr double offerDuration = 4 * secondsPerHour;
constexpr size_t rowsBetweenOffers = 4;  // neighbouring rows of the table are similar

Value refreshPrice(const PeakState& peakState) {
  const Value row = tables().row("PeakStoreRefresh", peakState.today()["peakRefreshes"].num() + 1);
  return row.isRecord() ? row["storeRefresh"] : Value(-1);
}

void drawOffers(const PeakState& peakState) {
  std::vector<Value> ids;
  for (const auto& [id, row] : tables()["PeakStore"].entries()) ids.push_back(id);
  const Value offers = Value::list();
  const auto first = static_cast<size_t>(peakState.nextUniqueNumber());
  for (size_t index = 0; index < offerCount; ++index)
    offers.push({{"ID", ids[(first + rowsBetweenOffers * index) % ids.size()]}, {"buyCount", 0}});
  peakState.state.set("offers", offers);
  peakState.state.set("offersEnd", peakState.club.now() + offerDuration);
}

int exchangesAllowed(const PeakState& peakState) {
  return peakState.rewardRowToday()["exchangeTimes"].toint();
}

double secondsUntilNewOffers(const PeakState& peakState) {
  return secondsLeft(peakState.club, peakState.state, "offersEnd");
}

Value shopOf(const PeakState& peakState) {
  const Value dayRecord = peakState.today();
  return {
      {"mysteryBox",
       {{"d", {{"buyCount", dayRecord["boxes_d"].num()}}},
        {"pp", {{"buyCount", dayRecord["boxes_pp"].num()}, {"maxBuyCount", exchangesAllowed(peakState)}}}}},
      {"normalItems", peakState.state["offers"].clone()},
      {"nextAutoRefreshTime", secondsUntilNewOffers(peakState)},
      {"refreshPrice", refreshPrice(peakState)},
      {"refreshTimes", dayRecord["peakRefreshes"].num()},
      {"maxRefreshTimes", tables()["PeakStoreRefresh"].size()}};
}

Value renewOffers(const PeakState& peakState) {
  const Value price = refreshPrice(peakState);
  if (price == -1) throw Refused{"You have no refreshes left today."};
  const Value cost = peakState.club.pay("d", price.num());
  peakState.count("peakRefreshes");
  drawOffers(peakState);
  return {{"refreshData", peakState.state["offers"].clone()},
          {"refreshPrice", refreshPrice(peakState)},
          {"refreshTimes", peakState.today()["peakRefreshes"]},
          {"cost", cost}};
}

Value buyBox(const PeakState& peakState, const Value& body) {
  const bool isPaidInPoints = body["financeType"] == "pp";
  const char* const counterName = isPaidInPoints ? "boxes_pp" : "boxes_d";
  const Value row = tables()["PeakMysteryBox"]["1"], total = Value::record();
  const int boughtCount = peakState.today()[counterName].toint(), count = requireCount(body["num"]);
  if (boughtCount + count > (isPaidInPoints ? exchangesAllowed(peakState) : row["times_d"].toint()))
    throw Refused{"You can't buy that many today."};
  double price = 0;
  for (int box = boughtCount; box < boughtCount + count; ++box) {
    price += isPaidInPoints ? row["price_pp"].num() : priceAfterPurchases(box, row["price_d"]);
    addReward(total, row["contents"]);
  }
  const Value cost = peakState.club.pay(isPaidInPoints ? "pp" : "d", price);
  peakState.count(counterName, count);
  return {{"contents", peakState.club.give(total)}, {"cost", cost}};
}

Value buyOffer(const PeakState& peakState, const Value& body) {
  const int count = requireCount(body["num"]);
  for (const Value& offer : peakState.state["offers"].items()) {
    if (offer["ID"].text() != body["itemId"].text()) continue;
    const Value row = tables()["PeakStore"][offer["ID"]], total = Value::record();
    if (offer["buyCount"].num() + count > row["timesLimit"].num()) break;
    const Value cost = peakState.club.pay("pp", row["price"].num() * count);
    offer.add("buyCount", count);
    for (int i = 0; i < count; ++i) addReward(total, row["contents"]);
    return {{"contents", peakState.club.give(total)}, {"cost", cost}};
  }
  throw Refused{"You have already bought this offer."};
}

SERVE([](const TrialClub& club, GameServer& server) {
  const PeakState peakState{club, server};
  server.on("peak/shop", [=](const Value&) {
    if (secondsUntilNewOffers(peakState) <= 0) drawOffers(peakState);
    return shopOf(peakState);
  });
  server.on("peak/shopRefresh", [=](const Value&) { return renewOffers(peakState); });
  server.on("peak/exchangeMysteryBox", [=](const Value& body) { return buyBox(peakState, body); });
  server.on("peak/exchangeNormalItem", [=](const Value& body) { return buyOffer(peakState, body); });
});

}  // namespace
}  // namespace club
