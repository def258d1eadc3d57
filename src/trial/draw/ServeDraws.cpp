// The store's draws, which give random footballers, items or money
#include <algorithm>

#include "core/Tables.h"
#include "rules/GameRules.h"
#include "rules/TableConstants.h"
#include "trial/Chance.h"
#include "trial/Serve.h"
#include "trial/activities/Activities.h"

namespace club {
namespace {

constexpr int week = 7;  // days
constexpr const char* freeTag = "A1";
constexpr const char* drawTags[] = {freeTag, "B1", "B2", "B3", "C1"};
constexpr double weightsByQuality[] = {0, 0, 0, 70, 24, 5, 1, 0};
constexpr double favouredFactor = 3;

Value rowOf(const Value& tag) {
  for (const char* table : {"Gacha", "GachaStepUp", "FriendGacha"})
    if (const Value row = tables()[table][tag.text()]; row.isRecord()) return row;
  throw Refused{"This recruitment offer doesn't exist."};
}
bool hasSteps(const Value& row) { return row.has("cardNumber"); }

Value stepRecordOf(const TrialClub& club) {
  const Value stepRecord = club.modeState("drawSteps");
  const double currentWeek = periodNumber(week, club);
  if (stepRecord["week"].num() != currentWeek) {
    stepRecord.clear();
    stepRecord.set("week", currentWeek);
  }
  return stepRecord;
}

// ---- The contents of a draw ----

struct Pool {
  Value weights = Value::record();

  void addQualities(const Value& qualities) {
    for (const auto& [cid, row] : tables()["Card"].entries())
      for (const Value& quality : qualities.items())
        if (row["valid"].num() == 1 && row["quality"].text() == quality.text())
          weights.set(cid,
                      row["packageWeight"].num() * weightsByQuality[static_cast<size_t>(quality.toint())]);
  }
  void addCards(const Value& cids) {
    for (const Value& cid : cids.items()) weights.set(cid, 100);
  }
  void favour(const Value& cids) {
    for (const Value& cid : cids.items()) weights.set(cid, weights[cid].num() * favouredFactor);
  }
};

Pool poolOf(const Value& row, int step) {
  Pool pool;
  const std::string number = std::to_string(step + 1);
  if (!hasSteps(row)) {
    pool.addQualities(Value::list({3, 4, 5, 6}));
    return pool;
  }
  const Value detail = row["GachaDetail" + number];
  pool.addQualities(detail["cardRand"]);
  pool.addCards(detail["cardPool"]);
  pool.favour(row["probUpCard" + number]);
  return pool;
}

Value cardsOf(const TrialClub& club, const Value& row, int step, int count) {
  const Value cards = Value::list();
  const auto add = [&](const Value& cid) { cards.push({{"id", cid}, {"num", 1}}); };
  for (const Value& cid : row["mustGet" + std::to_string(step + 1)].items()) add(cid);
  if (!hasSteps(row) && count > 1) {
    Pool betterPool;
    betterPool.addQualities(Value::list({4, 5, 6}));
    add(randomKey(club, betterPool.weights));
  }
  const Pool pool = poolOf(row, step);
  while (cards.size() < static_cast<size_t>(count)) add(randomKey(club, pool.weights));
  return {{"card", cards}};
}

// Draws an amount from `drop`, which is [item, amounts, weights].
double amountOf(const TrialClub& club, const Value& drop) {
  const Value weights = Value::record();
  for (size_t i = 0; i < drop[1].size(); ++i) weights.set(drop[1][i].text(), drop[2][i]);
  return randomKey(club, weights).num();
}

Value friendshipPrizes(const TrialClub& club, const Value& row, int count) {
  const Value cards = Value::list(), items = Value::list(), money = Value::list();
  double sum = 0;
  for (int i = 0; i < count; ++i) {
    const Value prizeKind = randomKey(club, row["content"]);
    if (prizeKind == "cardRand") {
      Pool pool;
      pool.addQualities(Value::list({randomKey(club, row["cardRand"]).num()}));
      for (const auto& [cid, weight] : pool.weights.entries()) pool.weights.set(cid, 1);
      cards.push({{"id", randomKey(club, pool.weights)}, {"num", 1}});
    } else if (prizeKind == "itemRand4") {
      const Value drops = row["itemDrop"]["Rand4"]["item"];
      const Value drop = drops[i % static_cast<int>(drops.size())];
      items.push({{"id", drop[0]}, {"num", amountOf(club, drop)}});
    } else {
      money.push(amountOf(club, row["itemDrop"]["Rand2"]["m"][0]));
      sum += money[money.size() - 1].num();
    }
  }
  const Value prizes = Value::record();
  if (cards.size() > 0) prizes.set("card", cards);
  if (items.size() > 0) prizes.set("item", items);
  if (sum > 0) {
    prizes.set("m", sum);
    prizes.set("mDetail", money);
  }
  return prizes;
}

// ---- Prices ----

Value payWithTicket(const TrialClub& club, int ticket) {
  return {{"type", "item"}, {"num", 1}, {"item", club.take("item", ticket)}};
}

Value pay(const TrialClub& club, const Value& row, int step, bool isTenfold) {
  const int ticket = isTenfold ? CommonConstants::TenTicket : CommonConstants::OneTicket;
  const Value ticketUse = hasSteps(row) ? row["itemUse"][step] : row["itemUse"];
  if (ticketUse.num() > 0 && itemCount(club, ticket) > 0) return payWithTicket(club, ticket);
  const Value price = hasSteps(row) ? row["price"][step] : row[isTenfold ? "tenPrice" : "price"];
  return club.pay(row["priceType"] == "fp" ? "fp" : "d", price.num());
}

Value draw(const TrialClub& club, const Value& tag, bool isTenfold) {
  const Value row = rowOf(tag), stepRecord = stepRecordOf(club), dayRecord = today(club, "draws");
  const int step = stepRecord[tag].toint(), count = isTenfold ? 10 : 1;
  if (hasSteps(row) && row["cardNumber"][step].toint() != count)
    throw Refused{"This recruitment offer is over."};
  const bool isFree = !isTenfold && tag == freeTag && !dayRecord["isFreeDrawUsed"].isTruthy();
  if (isFree) dayRecord.set("isFreeDrawUsed", true);
  const Value cost = isFree ? club.pay("d", 0) : pay(club, row, step, isTenfold);
  if (hasSteps(row)) stepRecord.set(tag, step + 1);
  club.info.add("lucky", count);
  const bool isFriendshipDraw = row["priceType"] == "fp";
  const Value contents =
      club.give(isFriendshipDraw ? friendshipPrizes(club, row, count) : cardsOf(club, row, step, count));
  if (const Value eventItems = isTenfold ? giveRandomEventItem(club) : Value(); eventItems.isRecord())
    contents.set("exchangeItem", eventItems["exchangeItem"]);
  return {{"cost", cost}, {"contents", contents}};
}

// ---- Replies ----

Value infoOf(const TrialClub& club) {
  const Value tags = Value::list(), control = Value::record(), stepRecord = stepRecordOf(club);
  for (const char* tag : drawTags) {
    tags.push(tag);
    control.set(tag, hasSteps(rowOf(tag)) ? Value({{"curStep", stepRecord[tag].num()},
                                                   {"ttl", secondsUntilNextPeriod(week, club)}})
                                          : Value::record());
  }
  const bool isFree = !today(club, "draws")["isFreeDrawUsed"].isTruthy();
  control.set(freeTag, {{"free", isFree ? 1 : 0},
                        {"c_d", isFree ? 0 : secondsUntilTomorrow(club)},
                        {"event", isFree},
                        {"lucky", club.info["lucky"].num()}});
  return {{"content", Value::record()}, {"ctl", control}, {"tag", tags}};
}

Value detailOf(const TrialClub& club, const Value& tag) {
  const Value cids = Value::list();
  const int step = std::min(stepRecordOf(club)[tag].toint(), draw::stepCount - 1);
  const Value row = rowOf(tag);
  Pool pool = poolOf(row, step);
  pool.addCards(row["mustGet" + std::to_string(step + 1)]);
  for (const auto& [cid, weight] : pool.weights.entries())
    if (weight.num() > 0) cids.push(cid);
  return cids;
}

Value todayInStore(const TrialClub& club) {
  return {{"createDays", daysSince(club, club.info, "c_t")},
          {"listNull", false},
          {"gacha", today(club, "draws")["isFreeDrawUsed"].isTruthy() ? 0 : 1},
          {"mystery", {{"isOpen", true}, {"activity", {{"lastTime", secondsUntilTomorrow(club)}}}}}};
}

SERVE([](const TrialClub& club, GameServer& server) {
  server.on("store/index", [=](const Value&) { return todayInStore(club); });
  server.on("store/info", [=](const Value&) { return infoOf(club); });
  server.on("store/view", [](const Value&) { return Value::record(); });
  server.on("store/one", [=](const Value& body) { return draw(club, body["id"], false); });
  server.on("store/ten", [=](const Value& body) { return draw(club, body["id"], true); });
  server.counter("freeGacha",
                 [=] { return Value(today(club, "draws")["isFreeDrawUsed"].isTruthy() ? 0 : 1); });
  server.on("store/gachaDetail", [=](const Value& body) { return detailOf(club, body["id"]); });
});

}  // namespace
}  // namespace club
