// The agent in the store, who sells footballers for diamonds and exchanges cards
#include "core/Tables.h"
#include "trial/Chance.h"
#include "trial/Serve.h"
#include "trial/activities/Activities.h"

namespace club {
namespace {

constexpr size_t offerCount = 5;
constexpr int maxExchanges = 3;

REGISTER(ServerActivity, {.kind = "TimeLimitMystery",
                          .name = "Secret Agent",
                          .desc = "An agent with rare players is in town.",
                          .durationDays = 5,
                          .pauseDays = 9});

void refreshOffers(const TrialClub& club, const Value& shop) {
  const Value weights = Value::record(), cards = Value::list();
  for (const auto& [cid, row] : tables()["Card"].entries())
    if (row["valid"].num() == 1 && row["mysteryPrice"].num() > 0)
      weights.set(cid, 1 / row["mysteryPrice"].num());
  while (cards.size() < offerCount) {
    const Value cid = randomKey(club, weights);
    weights.take(cid);
    cards.push({{"cid", cid}, {"buy", 0}, {"activityLetter", 0}});
  }
  shop.set("m_cards", cards);
}

Value shopOf(const TrialClub& club) {
  const Value shop = today(club, "agent"), costRow = tables()["CommonCost"]["mystery"];
  if (!shop.has("base")) {
    shop.set(
        "base",
        {{"m_r_cnt", 0}, {"refreshMaxCount", costRow["timeLimit"]}, {"refreshCost", costRow["price"][0]}});
    refreshOffers(club, shop);
  }
  return shop;
}

Value showShop(const Value& shop) {
  shop.set("isKnown", true);
  return shop.clone();
}

// The player must have seen the current offers, because the request contains only an index.
Value sign(const TrialClub& club, const Value& shop, const Value& index) {
  if (!shop["isKnown"].isTruthy()) throw Refused{"The players on offer have changed. Please select again."};
  const Value offer = shop["m_cards"][index];
  if (!offer.isRecord() || offer["buy"].isTruthy()) throw Refused{"This player is no longer on offer."};
  const Value cid = offer["cid"], cost = club.pay("d", tables()["Card"][cid]["mysteryPrice"].num());
  offer.set("buy", 1);
  return {{"cost", cost}, {"gift", club.give({{"card", makeItemList(cid)}})}, {"mystery", showShop(shop)}};
}

Value refresh(const TrialClub& club, const Value& shop) {
  const Value base = shop["base"];
  if (base["m_r_cnt"].num() >= base["refreshMaxCount"].num())
    throw Refused{"You have no refreshes left today."};
  const Value cost = club.pay("d", base["refreshCost"].num());
  base.add("m_r_cnt", 1);
  refreshOffers(club, shop);
  return {{"cost", cost}, {"mystery", showShop(shop)}};
}

Value exchangesToday(const TrialClub& club) { return today(club, "cardExchange"); }

Value exchange(const TrialClub& club, const Value& target, const Value& offeredPcids) {
  const int count = exchangesToday(club)["count"].toint();
  if (count >= maxExchanges) throw Refused{"You can't exchange any more players today."};
  if (offeredPcids.size() != 2) throw Refused{"Select two players to exchange."};
  const Value cid = club.requireCard(target)["cid"];
  const auto qualityOf = [](const Value& id) { return tables()["Card"][id]["quality"].num(); };
  for (const Value& pcid : offeredPcids.items()) {
    const Value offeredCid = club.requireCard(pcid)["cid"];
    if (offeredCid == cid || qualityOf(offeredCid) != qualityOf(cid))
      throw Refused{"Select two other players of the same quality."};
    club.take("card", pcid);
  }
  exchangesToday(club).set("count", count + 1);
  const Value gift = club.giveEvenIfSquadFull({{"card", makeItemList(cid)}});
  return {{"delPcids", offeredPcids}, {"gift", gift}, {"e_cnt", count + 1}};
}

SERVE([](const TrialClub& club, GameServer& server) {
  server.on("store/mysteryInfo",
            [=](const Value&) -> Value { return {{"isOpen", true}, {"mystery", showShop(shopOf(club))}}; });
  server.on("store/buyMystery", [=](const Value& body) { return sign(club, shopOf(club), body["pos"]); });
  server.on("store/refreshMystery", [=](const Value&) { return refresh(club, shopOf(club)); });
  server.on("store/exchangeInfo", [=](const Value&) -> Value {
    return {{"isOpen", true},
            {"e_cnt", exchangesToday(club)["count"].toint()},
            {"exchangeMaxCount", maxExchanges}};
  });
  server.on("store/cardExchange",
            [=](const Value& body) { return exchange(club, body["targetPcid"], body["sourcePcids"]); });
});

}  // namespace
}  // namespace club
