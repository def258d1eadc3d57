// The mall, and the honour store for VIP players
#include <algorithm>

#include "core/Tables.h"
#include "rules/GameRules.h"
#include "rules/Prices.h"
#include "rules/TableConstants.h"
#include "trial/Serve.h"

namespace club {
namespace {

Value multiplied(int count, const Value& contents) {
  const Value total = contents.clone();
  for (const auto& [kind, value] : contents.entries()) {
    if (!value.isList()) total.set(kind, value.num() * count);
    for (const Value& item : total[kind].items()) item.set("num", item["num"].num() * count);
  }
  return total;
}

// ---- The mall ----

Value purchasesOf(const TrialClub& club, const std::string& id) {
  const bool isDaily = tables()["Mall"][id]["limitType"] == LimitType::LimitedPerDay;
  const Value counts = isDaily ? today(club, "mall") : club.modeState("mall");
  if (!counts.has(id)) counts.set(id, {{"cnt", 0}});
  return counts[id];
}

Value itemList(const TrialClub& club) {
  const Value list = Value::record();
  for (const auto& [id, row] : tables()["Mall"].entries()) {
    const Value purchases = purchasesOf(club, id.text());
    list.set(id, {{"cnt", purchases["cnt"]}, {"isFirst", purchases["cnt"].num() == 0}});
  }
  return list;
}

double priceOf(const Value& row, int boughtCount, int count) {
  double sum = 0;
  for (int i = boughtCount; i < boughtCount + count; ++i) sum += priceAfterPurchases(i, row["price"]);
  return sum;
}

Value buyItem(const TrialClub& club, const Value& id, int count) {
  const Value row = tables()["Mall"][id.text()];
  if (!row.isRecord()) throw Refused{"This isn't for sale."};
  const Value contents = row["contents"].clone(), purchases = purchasesOf(club, id.text());
  if (row["bagLimit"].num() > 0) contents.set("bagLimit", row["bagLimit"]);
  const Value sale = sell(club, {.currency = "d",
                                 .price = priceOf(row, purchases["cnt"].toint(), count),
                                 .contents = multiplied(count, contents),
                                 .count = count,
                                 .record = purchases,
                                 .limit = row["timesLimit"].toint()});
  return {{"cost", sale["cost"]}, {"gift", sale["contents"]}, {"cnt", sale["cnt"]}};
}

void serveMall(const TrialClub& club, GameServer& server) {
  for (const char* path : {"store/itemlist", "mall/info"})
    server.on(path, [=](const Value&) { return itemList(club); });
  server.on("store/itembuy",
            [=](const Value& body) { return buyItem(club, body["ID"], requireCount(body["cnt"])); });
  server.on("mall/buy", [=](const Value& body) { return buyItem(club, body["ID"], 1); });
}

// ---- The honour store ----

struct Box {
  const char *name, *item;
  int num = 1;
  double honour, price;  // both are charged
  const char* currency;  // of `price`
  int limit = 0, plate;
};
constexpr Box boxes[] = {{.name = "The Star Signing",
                          .item = "12001",
                          .honour = 600,
                          .price = 500,
                          .currency = "d",
                          .limit = 1,
                          .plate = ItemPlateType::GiftBoxOne},
                         {.name = "Ten New Faces",
                          .item = "2002",
                          .honour = 200,
                          .price = 800,
                          .currency = "d",
                          .limit = 5,
                          .plate = ItemPlateType::OrdinaryItemMulti},
                         {.name = "Training Camp",
                          .item = "1004",
                          .num = 10,
                          .honour = 40,
                          .price = 2'000'000,
                          .currency = "m",
                          .plate = ItemPlateType::OrdinaryItemMultiWithMax}};

Value contentsOf(const Box& box) { return {{"item", makeItemList(box.item, box.num)}}; }

void serveHonourStore(const TrialClub& club, GameServer& server) {
  const Value purchases = club.modeState("honourStore");
  const auto requireVipLevel = [club] {
    if (club.info["vip"]["lvl"].num() < honourStoreVipLevel) throw Refused{"This store unlocks at VIP 14."};
  };
  server.on("store/vip14Store", [=](const Value&) -> Value {
    requireVipLevel();
    const Value list = Value::list();
    for (const Box& box : boxes)
      list.push({{"boxId", box.item},
                 {"itemName", box.name},
                 {"contents", contentsOf(box)},
                 {"honour", box.honour},
                 {"price", box.price},
                 {"currencyType", box.currency},
                 {"limitType", box.limit > 0 ? LimitType::LimitedInTotal : LimitType::Unlimited},
                 {"limitAmount", box.limit},
                 {"buyCount", purchases[box.item].num()},
                 {"plate", box.plate}});
    return {{"score", list}};
  });
  server.on("store/vip14ShopBuy", [=](const Value& body) -> Value {
    requireVipLevel();
    const Box* box = std::ranges::find(boxes, body["boxId"].text(), &Box::item);
    const int count = requireCount(body["num"]);
    if (box == std::end(boxes)) throw Refused{"This isn't for sale."};
    const double soldCount = purchases[box->item].num() + count;
    if (box->limit > 0 && soldCount > box->limit) throw Refused{"You can't buy any more of these."};
    purchases.set(box->item, soldCount);
    const Value cost =
        Value::list({club.pay("h", box->honour * count), club.pay(box->currency, box->price * count)});
    return {{"cost", cost}, {"gift", club.give(multiplied(count, contentsOf(*box)))}};
  });
}

SERVE(serveMall, serveHonourStore);

}  // namespace
}  // namespace club
