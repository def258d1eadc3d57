// An event in which the player exchanges items from story matches for money and diamonds
#include <algorithm>

#include "rules/TableConstants.h"
#include "trial/Chance.h"
#include "trial/Serve.h"
#include "trial/activities/Activities.h"

namespace club {
namespace {

constexpr int eventId = 1;

// In `exchangeContent`, an event item with the price 0 leaves its slot on the screen empty.
Value offers() {
  return Value::list({{{"id", eventId},
                       {"exchangeId", 1},
                       {"limitType", LimitType::Unlimited},
                       {"exchangeContent", {{"1", 10}}},
                       {"outContent", {{"m", 100'000}}}},
                      {{"id", eventId},
                       {"exchangeId", 2},
                       {"limitType", LimitType::LimitedPerDay},
                       {"limitAmount", 2},
                       {"exchangeContent", {{"1", 10}, {"2", 0}, {"3", 2}}},
                       {"outContent", {{"d", 50}}}},
                      {{"id", eventId},
                       {"exchangeId", 3},
                       {"limitType", LimitType::LimitedInTotal},
                       {"limitAmount", 1},
                       {"exchangeContent", {{"2", 5}, {"3", 5}}},
                       {"outContent", {{"d", 500}}}}});
}

Value eventItemsOf(const TrialClub& club) {
  return club.modeState("exchange", {{"item", {{"1", 35}, {"2", 6}, {"3", 4}}}})["item"];
}

Value exchangeRecordOf(const TrialClub& club, const Value& offer) {
  const Value records = offer["limitType"] == LimitType::LimitedPerDay ? today(club, "NewYearExchange")
                                                                       : club.modeState("NewYearExchange");
  const std::string name = "exchange" + offer["exchangeId"].text();
  if (!records.has(name)) records.set(name, {{"count", 0}});
  return records[name];
}

bool isUsedUp(const TrialClub& club, const Value& offer) {
  return offer["limitType"] != LimitType::Unlimited &&
         exchangeRecordOf(club, offer)["count"].num() >= offer["limitAmount"].num();
}

bool hasItemsFor(const TrialClub& club, const Value& offer) {
  for (const auto& [item, price] : offer["exchangeContent"].entries())
    if (eventItemsOf(club)[item].num() < price.num()) return false;
  return true;
}

Value exchange(const TrialClub& club, const Value& id) {
  for (const Value& offer : offers().items()) {
    if (offer["exchangeId"] != id) continue;
    if (isUsedUp(club, offer)) throw Refused{"You can't exchange any more of these."};
    if (!hasItemsFor(club, offer)) throw Refused{"You don't have enough event items."};
    for (const auto& [item, price] : offer["exchangeContent"].entries())
      eventItemsOf(club).add(item, -price.num());
    exchangeRecordOf(club, offer).add("count", 1);
    return {{"gift", club.give(offer["outContent"])}};
  }
  throw Refused{"This offer doesn't exist."};
}

Value exchangeRecord(const TrialClub& club) {
  const bool canExchange = std::ranges::any_of(offers().elements(), [&](const Value& offer) {
    return !isUsedUp(club, offer) && hasItemsFor(club, offer);
  });
  return {{"ID", eventId}, {"waits", canExchange}};
}
REGISTER(ServerActivity, {"NewYearExchange", "Exchange", "Exchange event items for gifts.", exchangeRecord});

SERVE([](const TrialClub& club, GameServer& server) {
  server.on("activity/worldBossExchangeInfo", [=](const Value&) -> Value {
    const Value exchanges = {{"item", eventItemsOf(club).clone()}};
    for (const Value& offer : offers().items())
      exchanges.set(offer["exchangeId"].text(), exchangeRecordOf(club, offer).clone());
    return {{"exchange", exchanges}, {"exchangeItem", offers()}};
  });
  server.on("activity/worldBossExchange", ifActive(club, "NewYearExchange", [=](const Value& body) {
              return exchange(club, body["exchangeId"]);
            }));
});

}  // namespace

Value giveRandomEventItem(const TrialClub& club) {
  if (!isActive(club, "NewYearExchange")) return {};
  const Value items = eventItemsOf(club), itemId = randomKey(club, {{"1", 6}, {"2", 3}, {"3", 2}});
  items.add(itemId, 1);
  return {{"exchangeItem", Value::list({{{"id", itemId}, {"num", 1}, {"add", 1}}})}};
}

}  // namespace club
