// The lucky wheel: daily spins, coupons, and a store where coupons make footballers cheaper
#include <algorithm>
#include <map>
#include <utility>
#include <vector>

#include "core/Tables.h"
#include "host/Session.h"
#include "rules/GameRules.h"
#include "rules/Prices.h"
#include "trial/Serve.h"
#include "trial/activities/Activities.h"

namespace club {
namespace {

constexpr const char* kind = "LuckWheel";
constexpr size_t footballersPerQuality = 2;
// From one prize to the next. It has no common factor with `prizeCount`, so twelve spins win each prize once.
constexpr int slotsPerSpin = 7;

Value stateOf(const TrialClub& club) {
  return club.modeState("wheel",
                        {{"turned", 0}, {"coupons", {{"1", 0}, {"2", 0}, {"3", 1}, {"4", 1}}}, {"drawn", 0}});
}
double spinsLeft(const TrialClub& club) {
  return std::max(0.0, privilege(club, "wheelTurns") - today(club, "wheel")["turns"].num());
}
double storeRefreshesLeft(const TrialClub& club) {
  return wheel::storeRefreshesPerDay - today(club, "wheel")["wheelRenewals"].num();
}

Value prizeOf(const Value& row) {
  const Value type = row["type"], entry = {{"id", row["itemID"]}, {"num", row["num"]}};
  if (type == "m" || type == "d") return Value::record({{type, row["num"]}});
  if (type == "cardPiece" && !row["itemID"].isTruthy()) entry.set("id", "generalPiece");
  return Value::record({{type, Value::list({entry})}});
}

Value wheelPrizes() {
  const Value prizes = Value::list();
  for (const auto& [id, row] : tables()["LuckWheelnumerical"].entries())
    if (prizes.size() < wheel::prizeCount) prizes.push({{"contents", prizeOf(row)}});
  return prizes;
}

struct FootballersByQuality {
  std::map<int, std::vector<Value>> cids;
};
const std::vector<Value>& cidsOfQuality(int quality) {
  std::vector<Value>& cids = service<FootballersByQuality>().cids[quality];
  if (cids.empty())
    for (const auto& [cid, card] : tables()["Card"].entries())
      if (card["quality"] == quality && card["valid"].num() == 1) cids.push_back(cid);
  return cids;
}

Value storeOf(const TrialClub& club) {
  const Value list = Value::list();
  const size_t first = static_cast<size_t>(stateOf(club)["drawn"].toint()) * footballersPerQuality;
  for (const auto& [quality, price] : {std::pair{6, 8000}, {5, 1800}}) {
    const std::vector<Value>& cids = cidsOfQuality(quality);
    for (size_t index = first; index < first + footballersPerQuality; ++index)
      list.push({{"cid", cids[index % cids.size()]}, {"price", price}});
  }
  return {{"list", list}};
}

Value treasure(const TrialClub& club) { return {{"coupon", stateOf(club)["coupons"].clone()}}; }

Value wheel(const TrialClub& club) {
  return {{"luckWheel",
           {{"restTimes", spinsLeft(club)},
            {"restRefreshTimes", storeRefreshesLeft(club)},
            {"wheel", wheelPrizes()},
            {"store", storeOf(club)},
            {"treasure", treasure(club)}}},
          {"waits", spinsLeft(club) > 0}};
}
REGISTER(ServerActivity, {.kind = kind,
                          .name = "Lucky Wheel",
                          .desc = "Spin the wheel: every prize is a good one.",
                          .record = wheel,
                          .durationDays = 14,
                          .pauseDays = 0});

Value turn(const TrialClub& club) {
  if (spinsLeft(club) <= 0) throw Refused{"You have no spins left today."};
  const Value state = stateOf(club), dayRecord = today(club, "wheel"), coupons = state["coupons"];
  dayRecord.add("turns", 1);
  const int slot = state.add("turned", 1).toint() * slotsPerSpin % wheel::prizeCount;
  const Value prize = wheelPrizes()[slot]["contents"];
  for (const Value& coupon : prize["coupon"].items()) coupons.add(coupon["id"].text(), coupon["num"].num());
  return {{"restTimes", spinsLeft(club)},
          {"wheelIndex", slot + 1},
          {"treasure", treasure(club)},
          {"contents", prize.has("coupon") ? prize : club.give(prize)}};
}

Value buy(const TrialClub& club, const Value& body) {
  const Value coupons = stateOf(club)["coupons"], coupon = body["couponId"].text(),
              row = tables()["Coupon"][coupon];
  if (coupons[coupon].num() < 1) throw Refused{"You don't own this coupon."};
  for (const Value& offer : storeOf(club)["list"].items()) {
    if (offer["cid"].text() != body["cardId"].text()) continue;
    if (tables()["Card"][offer["cid"]]["quality"] != row["objectQuality"])
      throw Refused{"This coupon isn't valid for this player."};
    club.pay("d", priceWithCoupon(offer["price"].num(), row));
    coupons.add(coupon, -1);
    const Value player = {{"card", makeItemList(offer["cid"])}};
    return {{"treasure", treasure(club)}, {"contents", club.give(player)}, {"d", club.info["d"]}};
  }
  throw Refused{"This player is no longer on offer."};
}

SERVE([](const TrialClub& club, GameServer& server) {
  server.on("luckWheel/dial", ifActive(club, kind, [=](const Value&) { return turn(club); }));
  server.on("luckWheel/buy", ifActive(club, kind, [=](const Value& body) { return buy(club, body); }));
  server.on("luckWheel/refresh", ifActive(club, kind, [=](const Value&) -> Value {
              if (storeRefreshesLeft(club) <= 0) throw Refused{"You have no refreshes left today."};
              club.pay("d", Prices::wheelStoreRefreshPrice);
              const Value dayRecord = today(club, "wheel"), state = stateOf(club);
              dayRecord.add("wheelRenewals", 1);
              state.add("drawn", 1);
              return {{"restRefreshTimes", storeRefreshesLeft(club)},
                      {"store", storeOf(club)},
                      {"d", club.info["d"]}};
            }));
});

}  // namespace
}  // namespace club
