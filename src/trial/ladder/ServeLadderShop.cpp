// The ladder's shop, which sells items for honour
#include "trial/Serve.h"

namespace club {
namespace {

constexpr size_t slotCount = 8;
constexpr int refreshesPerDay = 5, refreshPrice = 50;  // diamonds
constexpr int halfPriceInterval = 4;

struct ShopItem {
  const char* cate;
  int id, num, price;
};
constexpr ShopItem offers[] = {
    {"item", 2, 2, 60},           {"eqs", 3101, 1, 300}, {"item", 1003, 2, 80},
    {"equipPiece", 3304, 2, 90},  {"item", 1, 5, 50},    {"equipPiece", 4102, 2, 150},
    {"item", 1004, 1, 120},       {"eqs", 3402, 1, 300}, {"item", 2001, 1, 350},
    {"equipPiece", 4207, 2, 150}, {"item", 10, 1, 100},  {"item", 3003, 1, 900},
    {"equipPiece", 3507, 2, 90}};

Value goodsOf(double turn) {
  const Value goods = Value::list();
  for (size_t slot = 0; slot < slotCount; ++slot) {
    const size_t number = static_cast<size_t>(turn) * slotCount + slot;
    const ShopItem& offer = offers[number % std::size(offers)];
    goods.push({{"slot", slot + 1},
                {"cate", offer.cate},
                {"id", offer.id},
                {"num", offer.num},
                {"price", offer.price},
                {"discount", number % halfPriceInterval == 1 ? 1 : 0},
                {"buy", 0}});
  }
  return goods;
}

Value shopOf(const TrialClub& club) {
  const double day = dayNumber(club);
  return today(club, "ladderShop", {{"goods", goodsOf(day)}, {"renewed", 0}, {"day", day}});
}

Value shopInfo(const Value& shop) {
  return {{"hour", 0}, {"count", refreshesPerDay - shop["renewed"].num()}, {"goods", shop["goods"]}};
}

Value buy(const TrialClub& club, const Value& shop, const Value& body) {
  const Value offer = shop["goods"][body["slot"].num() - 1];
  if (offer.isAbsent() || offer["id"] != body["id"] || offer["discount"] != body["discount"])
    throw Refused{"The goods on offer have changed. Please select again."};
  if (offer["buy"].isTruthy()) throw Refused{"This has already been sold."};
  const int count = requireCount(body["num"]);
  const Value goods = {{"id", offer["id"]}, {"num", offer["num"].num() * count}};
  const Value sale = sell(club, {.currency = "lp",
                                 .price = offer["price"].num() * count / (offer["discount"].num() + 1),
                                 .contents = Value::record({{offer["cate"], Value::list({goods})}}),
                                 .count = count});
  offer.set("buy", 1);
  sale.set("goods", shop["goods"]);
  return sale;
}

Value renew(const TrialClub& club) {
  const Value shop = shopOf(club);
  const double refreshCount = shop["renewed"].num() + 1;
  if (refreshCount > refreshesPerDay) throw Refused{"You have no refreshes left today."};
  const Value cost = club.pay("d", refreshPrice);
  shop.set("renewed", refreshCount);
  shop.set("goods", goodsOf(shop["day"].num() + refreshCount));
  return Value::joinDisjointRecords(shopInfo(shop), {{"cost", cost}});
}

SERVE([](const TrialClub& club, GameServer& server) {
  server.on("ladder/store", [=](const Value&) { return shopInfo(shopOf(club)); });
  server.on("ladder/storeBuy", [=](const Value& body) { return buy(club, shopOf(club), body); });
  server.on("ladder/storeRefresh", [=](const Value&) { return renew(club); });
});

}  // namespace
}  // namespace club
