// The transfer market, which offers footballers found by the club's scouts
#include <algorithm>

#include "core/Tables.h"
#include "libs/Durations.h"
#include "rules/GameRules.h"
#include "trial/Chance.h"
#include "trial/SampleCard.h"
#include "trial/Serve.h"
#include "trial/grounds/Grounds.h"

namespace club {
namespace {

constexpr double freeRefreshInterval = 4 * secondsPerHour;
// The first offers are better than what the scouts of a new club find. So they often return until the club signs
// them, and a refresh isn't a loss.
constexpr double firstOfferWeight = 1'500;

int vipOf(const TrialClub& club) { return club.info["vip"]["lvl"].toint(); }

// ---- Offers ----

// The price equals the sale value, so that players gain nothing by reselling the card.
Value offerOf(const Value& cid) {
  return {{"cid", cid}, {"price", salePriceOf(makeCardRecord(0, cid.text(), {}))}, {"sign", 0}};
}

size_t offerLimitOf(const TrialClub& club) {
  const size_t extraPlaces = static_cast<size_t>(std::max(0, vipOf(club) - 1));
  return std::min(transfer::marketSlotCount, tables()["InitTransfer"].size() + extraPlaces);
}

void addMissingOffers(const TrialClub& club, const Value& cards) {
  if (cards.size() >= offerLimitOf(club)) return;
  const int scoutLevel = std::max(1, buildingInfoOf(club)["list"]["Scout"]["lvl"].toint());
  const Value weights = Value::record();
  for (const auto& [cid, row] : tables()["Card"].entries()) {
    const int requiredScoutLevel = row["transferCondition"].toint();
    if (requiredScoutLevel >= 1 && requiredScoutLevel <= scoutLevel) weights.set(cid, row["transferWeight"]);
  }
  for (const Value& cid : tables()["InitTransfer"].items())
    if (scoutLevel == 1 && !club.cidsEverOwned().has(cid)) weights.set(cid, firstOfferWeight);
  for (const Value& offer : cards.items()) weights.take(offer["cid"].text());
  while (cards.size() < offerLimitOf(club)) {
    const Value cid = randomKey(club, weights);
    if (cid.isAbsent()) break;
    weights.take(cid);
    cards.push(offerOf(cid));
  }
}

void refreshOffers(const TrialClub& club, const Value& market) {
  market.set("cards", Value::list());
  addMissingOffers(club, market["cards"]);
}

Value marketOf(const TrialClub& club) {
  const Value market = club.modeState("transfer", {{"free", transfer::maxFreeRefreshes}});
  if (!market.has("cards")) {
    const Value cards = Value::list();
    for (const Value& cid : tables()["InitTransfer"].items()) cards.push(offerOf(cid));
    market.set("cards", cards);
  }
  addMissingOffers(club, market["cards"]);
  while (market["free"].num() < transfer::maxFreeRefreshes && secondsLeft(club, market, "nextFree") <= 0) {
    market.add("free", 1);
    market.add("nextFree", freeRefreshInterval);
  }
  return market;
}

// ---- Refreshes ----

double maxPaidRefreshes(const TrialClub& club) { return privilege(club, "transferRefreshes"); }

Value infoOf(const TrialClub& club) {
  const Value market = marketOf(club);
  const int paidCount = today(club, "transfer")["refreshes"].toint();
  const bool isFull = market["free"].num() >= transfer::maxFreeRefreshes;
  return {{"cnt", market["free"]},
          {"recoverTime", isFull ? 0 : secondsLeft(club, market, "nextFree")},
          {"diamondRefreshCost", nextPrice("transfer", paidCount)},
          {"diamondRefreshMax", maxPaidRefreshes(club)},
          {"dCnt", paidCount},
          {"cards", market["cards"]}};
}

Value refresh(const TrialClub& club) {
  const Value market = marketOf(club), dayRecord = today(club, "transfer"), reply = Value::record();
  const int paidCount = dayRecord["refreshes"].toint();
  if (market["free"].num() > 0) {
    if (market["free"].num() == transfer::maxFreeRefreshes)
      market.set("nextFree", club.now() + freeRefreshInterval);
    market.add("free", -1);
  } else {
    if (paidCount >= maxPaidRefreshes(club)) throw Refused{"You have no refreshes left today."};
    reply.set("cost", club.pay("d", nextPrice("transfer", paidCount)));
    dayRecord.set("refreshes", paidCount + 1);
  }
  refreshOffers(club, market);
  reply.set("info", infoOf(club));
  return reply;
}

Value sign(const TrialClub& club, const Value& index) {
  const Value offer = marketOf(club)["cards"][index];
  if (!offer.isRecord() || offer["sign"].isTruthy()) throw Refused{"This player is no longer on offer."};
  const Value cost = club.invest("m", offer["price"].num());
  const Value reply = club.give({{"card", makeItemList(offer["cid"])}});
  offer.set("sign", 1);
  reply.set("cost", cost);
  reply.set("info", infoOf(club));
  return reply;
}

SERVE([](const TrialClub& club, GameServer& server) {
  server.on("transfer/info", [=](const Value&) -> Value { return {{"info", infoOf(club)}}; });
  server.on("transfer/refresh", [=](const Value&) { return refresh(club); });
  server.on("transfer/sign", [=](const Value& body) { return sign(club, body["pos"][0]); });
});

}  // namespace
}  // namespace club
