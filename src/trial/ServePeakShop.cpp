// The duel store: mystery boxes, and eight offers that change every four hours
#include <vector>

#include "core/Prices.h"
#include "core/Tables.h"
#include "libs/Durations.h"
#include "trial/Peak.h"
#include "trial/Serve.h"

namespace club {
namespace {

constexpr int offersShown = 8;
constexpr double renews = 4 * secondsPerHour;

Value refreshPrice(const PeakState& at) {
  const Value row = tables().row("PeakStoreRefresh", today(at.club)["peakRefreshes"].num() + 1);
  return row.isRecord() ? row["storeRefresh"] : Value(-1);
}

void drawOffers(const PeakState& at) {
  std::vector<Value> ids;
  for (const auto& [id, row] : tables()["PeakStore"].entries()) ids.push_back(id);
  const Value offers = Value::list();
  const auto first = static_cast<size_t>(at.nextUniqueNumber());
  for (size_t index = 0; index < offersShown; ++index)
    offers.push({{"ID", ids[(first + 4 * index) % ids.size()]}, {"buyCount", 0}});
  at.state.set("offers", offers);
  at.state.set("offersEnd", at.club.now() + renews);
}

int exchangesAllowed(const PeakState& at) { return at.rewardRowToday()["exchangeTimes"].toint(); }

double untilOthers(const PeakState& at) { return secondsLeft(at.club, at.state, "offersEnd"); }

Value shopOf(const PeakState& at) {
  if (untilOthers(at) <= 0) drawOffers(at);
  const Value done = today(at.club);
  return {{"mysteryBox",
           {{"d", {{"buyCount", done["boxes_d"].num()}}},
            {"pp", {{"buyCount", done["boxes_pp"].num()}, {"maxBuyCount", exchangesAllowed(at)}}}}},
          {"normalItems", at.state["offers"].clone()},
          {"nextAutoRefreshTime", untilOthers(at)},
          {"refreshPrice", refreshPrice(at)},
          {"refreshTimes", done["peakRefreshes"].num()},
          {"maxRefreshTimes", tables()["PeakStoreRefresh"].size()}};
}

Value renewOffers(const PeakState& at) {
  const Value price = refreshPrice(at);
  if (price == -1) throw Refused{"You have no refreshes left today."};
  const Value cost = at.club.pay("d", price.num());
  at.count("peakRefreshes");
  drawOffers(at);
  return {{"refreshData", at.state["offers"].clone()},
          {"refreshPrice", refreshPrice(at)},
          {"refreshTimes", today(at.club)["peakRefreshes"]},
          {"cost", cost}};
}

Value buyBox(const PeakState& at, const Value& body) {
  const bool forPoints = body["financeType"] == "pp";
  const char* const sold = forPoints ? "boxes_pp" : "boxes_d";
  const Value row = tables()["PeakMysteryBox"]["1"], total = Value::record();
  const int before = today(at.club)[sold].toint(), bought = requireCount(body["num"]);
  if (before + bought > (forPoints ? exchangesAllowed(at) : row["times_d"].toint()))
    throw Refused{"You can't buy that many today."};
  double price = 0;
  for (int box = before; box < before + bought; ++box) {
    price += forPoints ? row["price_pp"].num() : priceAfterPurchases(box, row["price_d"]);
    addReward(total, row["contents"]);
  }
  const Value cost = at.club.pay(forPoints ? "pp" : "d", price);
  at.count(sold, bought);
  return {{"contents", at.club.give(total)}, {"cost", cost}};
}

Value buyOffer(const PeakState& at, const Value& body) {
  const int count = requireCount(body["num"]);
  for (const Value& offer : at.state["offers"].items()) {
    if (offer["ID"].text() != body["itemId"].text()) continue;
    const Value row = tables()["PeakStore"][offer["ID"]], total = Value::record();
    if (offer["buyCount"].num() + count > row["timesLimit"].num()) break;
    const Value cost = at.club.pay("pp", row["price"].num() * count);
    offer.add("buyCount", count);
    for (int i = 0; i < count; ++i) addReward(total, row["contents"]);
    return {{"contents", at.club.give(total)}, {"cost", cost}};
  }
  throw Refused{"You have already bought this offer."};
}

SERVE([](const TrialClub& club, GameServer& server) {
  const PeakState at{club, server};
  server.on("peak/shop", [=](const Value&) { return shopOf(at); });
  server.on("peak/shopRefresh", [=](const Value&) { return renewOffers(at); });
  server.on("peak/exchangeMysteryBox", [=](const Value& body) { return buyBox(at, body); });
  server.on("peak/exchangeNormalItem", [=](const Value& body) { return buyOffer(at, body); });
});

}  // namespace
}  // namespace club
