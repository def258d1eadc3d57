// Purchases with real money or black diamonds, and VIP levels
#include <algorithm>
#include <cmath>

#include "core/Tables.h"
#include "libs/Durations.h"
#include "rules/GameRules.h"
#include "rules/TableConstants.h"
#include "trial/Serve.h"
#include "trial/activities/Activities.h"
#include "trial/charge/MonthCards.h"
#include "trial/charge/Payments.h"

namespace club {
namespace {

constexpr int eventLength = 14;  // days
constexpr double minPaymentForContact = 50;
constexpr double budgetPerDay = 5;

struct Product {
  const char *id, *name, *picture;
  double fee, diamonds = 0, laterBonus = 0, blackDiamonds = 0;
  const char* detail = "";
  bool isMonthCard = false;

  double firstBonus() const { return isMonthCard ? 0 : diamonds; }
};
constexpr Product products[] = {{"trial.diamonds_60", "60 Diamonds", "DiamondOne", 1, 60},
                                {"trial.diamonds_300", "300 Diamonds", "DiamondTwo", 5, 300, 30},
                                {"trial.diamonds_980", "980 Diamonds", "DiamondThree", 15, 980, 110},
                                {"trial.diamonds_6480", "6,480 Diamonds", "DiamondFour", 100, 6480, 1600},
                                {.id = "trial.month",
                                 .name = "Month Card",
                                 .picture = "MonthCard",
                                 .fee = 5,
                                 .diamonds = 300,
                                 .detail = "300 diamonds at once, and 100 on each of 30 days",
                                 .isMonthCard = true},
                                {.id = "trial.black_30",
                                 .name = "30 Black Diamonds",
                                 .picture = "BlackDiamondOne",
                                 .fee = 5,
                                 .blackDiamonds = 30,
                                 .detail = "30 black diamonds for gift boxes"},
                                {.id = "trial.black_300",
                                 .name = "300 Black Diamonds",
                                 .picture = "BlackDiamondTwo",
                                 .fee = 50,
                                 .blackDiamonds = 300,
                                 .detail = "300 black diamonds for gift boxes"}};

// While these activities run, the next purchase of a product counts as the first again.
constexpr const char* resets[] = {"FirstPayReset", "NewFirstPayReset"};

bool isFirst(const TrialClub& club, const char* product) {
  return !club.modeState("products").has(product) || std::ranges::any_of(resets, [&](const char* kind) {
    return isActive(club, kind) && !club.modeState(kind).has(product);
  });
}

void earnVip(const TrialClub& club, double paid) {
  const Value vip = club.info["vip"];
  const double total = vip["d"].num() + paid;
  int level = vip["lvl"].toint();
  while (tables()["VIP"].size() > static_cast<size_t>(level) + 1 &&
         tables()["VIP"][level + 1]["cumDiamond"].num() <= total)
    ++level;
  vip.set("d", total);
  vip.set("lvl", level);
  if (level >= honourStoreVipLevel) club.info.add("h", std::floor(paid / purchasedDiamondsPerHonourDiamond));
}

// ---- Diamonds ----

Value productList(const TrialClub& club) {
  const Value list = Value::list();
  for (const Product& each : products) {
    const Value row = {
        {"ID", each.id},
        {"order", list.size() + 1},
        {"productName", each.name},
        {"picIndex", each.picture},
        {"fee", each.fee},
        {"detail", each.detail},
        {"desc1", each.firstBonus() > 0 ? "Twice as many the first time" : each.detail},
        {"desc2", each.laterBonus > 0 ? Value(each.laterBonus).text() + " more on top" : each.detail},
        {"isFirst", isFirst(club, each.id)},
        {"diamond", each.diamonds},
        {"doubleDiamond", each.firstBonus()},
        {"extraDiamond", each.laterBonus},
        {"flagLogic", each.firstBonus() > 0 ? 2 : 0},
        {"flag", 1},
        {"content", "Bonus"}};
    if (each.isMonthCard) row.set("lastTime", daysPerMonthCard * secondsPerDay);
    list.push(row);
  }
  return {{"list", list}};
}

const Product* requireProduct(const Value& id) {
  const Product* product = std::ranges::find(products, id.text(), &Product::id);
  if (product == std::end(products)) throw Refused{"This isn't for sale."};
  return product;
}

Value deliverDiamonds(const TrialClub& club, const Value& id) {
  const Product* const product = requireProduct(id);
  const double diamonds =
      product->diamonds + (isFirst(club, product->id) ? product->firstBonus() : product->laterBonus);
  club.modeState("products").set(product->id, 1);
  for (const char* kind : resets) club.modeState(kind).set(product->id, 1);
  club.give({{"d", diamonds}, {"bkd", product->blackDiamonds}});
  if (product->isMonthCard) addMonthCardGifts(club, monthCardTaskId);
  const Value payments = club.modeState("payments");
  payments.set("highest", std::max(payments["highest"].num(), product->fee));
  earnVip(club, product->diamonds);
  return {{"totalDiamond", diamonds}, {"bkd", club.info["bkd"]}};
}

// ---- Gift boxes ----

constexpr int forMoney = 1;  // value of `type` in the table `PayItem`

Value ownedSetsOf(const TrialClub& club) { return club.modeState("settings")["logoShirt"]["specificTeam"]; }

bool ownsSet(const TrialClub& club, const Value& set) {
  const std::string name = set.text();
  return !name.empty() && (ownedSetsOf(club).has(name) || club.info["logo"].text().starts_with(name));
}

Value purchasesOf(const TrialClub& club, const Value& id) {
  const Value row = tables()["PayItem"][id.text()];
  if (!row.isRecord()) throw Refused{"This isn't for sale."};
  const Value counts =
      row["limitType"] == LimitType::LimitedPerDay ? today(club, "giftBoxes") : club.modeState("giftBoxes");
  const double event =
      row["limitType"] == LimitType::LimitedPerActivity ? periodNumber(eventLength, club) : 0;
  if (counts[id.text()]["event"].num() != event || !counts.has(id.text()))
    counts.set(id.text(), {{"cnt", 0}, {"event", event}});
  return counts[id.text()];
}

Value giftBoxList(const TrialClub& club) {
  const Value list = Value::list();
  for (const auto& [id, row] : tables()["PayItem"].entries()) {
    if (ownsSet(club, row["setSpecial"])) continue;
    const Value box = row.clone();
    box.set("ID", id);
    box.set("buyCounter", purchasesOf(club, id)["cnt"]);
    if (row["limitType"] == LimitType::LimitedPerActivity)
      box.set("lastTime", secondsUntilNextPeriod(eventLength, club));
    list.push(box);
  }
  return {{"list", list}};
}

void requireOnSale(const TrialClub& club, const Value& id, bool isForMoney) {
  const Value row = tables()["PayItem"][id.text()];
  if ((row["type"] == forMoney) != isForMoney) throw Refused{"The price has changed. Please try again."};
  const double limit = row["timesLimit"].num();
  if (ownsSet(club, row["setSpecial"])) throw Refused{"You already own this."};
  if (purchasesOf(club, id)["cnt"].num() >= limit && limit > 0)
    throw Refused{"You can't buy any more of these."};
}

Value deliverBox(const TrialClub& club, const Value& id, double price) {
  const Value row = tables()["PayItem"][id.text()];
  const Value sale =
      sell(club,
           {.currency = "bkd", .price = price, .contents = row["contents"], .record = purchasesOf(club, id)});
  if (const std::string kits = row["setSpecial"].text(); !kits.empty()) ownedSetsOf(club).set(kits, 1);
  if (row["picIndex"] == supremeMonthCardPicture) addMonthCardGifts(club, supremeMonthCardTaskId);
  earnVip(club, row["diamondCal"].num());
  return {{"bkd", club.info["bkd"]}, {"contents", sale["contents"]}, {"vip", club.info["vip"].clone()}};
}

// ---- Orders ----

// Purchases are free in the trial. Without a limit, a new player would have no reason to earn diamonds. Money
// that he doesn't spend today stays available.
void requireBudget(const TrialClub& club, double fee) {
  if (!club.modeState("payments")["isBudgetLimited"].isTruthy()) return;
  const double budget = budgetPerDay * (1 + daysSince(club, club.info, "c_t")) - totalPaid(club).money;
  if (fee > budget)
    throw Refused{"You get ¥ " + Value(budgetPerDay).text() + " a day in this trial, and you have ¥ " +
                  Value(std::max(0.0, budget)).text() + " left."};
}

Value createOrder(const TrialClub& club, const char* kind, const Value& product) {
  const Value orders = club.modeState("orders");
  const std::string id = "trial" + std::to_string(orders.size() + 1);
  orders.set(id, {{"kind", kind}, {"product", product}});
  return {{"order_id", id}};
}

Value deliver(const TrialClub& club, const Value& id) {
  const Value order = club.modeState("orders")[id.text()];
  if (!order.isRecord()) throw Refused{"This order doesn't exist."};
  if (!order.has("arrived"))
    order.set("arrived", order["kind"] == "giftBox" ? deliverBox(club, order["product"], 0)
                                                    : deliverDiamonds(club, order["product"]));
  return order["arrived"].clone();
}

void servePayments(const TrialClub& club, GameServer& server) {
  server.on("store/chargelist", [=](const Value&) { return productList(club); });
  server.on("store/giftBox", [=](const Value&) { return giftBoxList(club); });
  server.on("store/buyGiftBoxByBlackDiamond", [=](const Value& body) {
    const Value box = body["product"];
    requireOnSale(club, box, false);
    return deliverBox(club, box, tables()["PayItem"][box.text()]["fee"].num());
  });

  server.on("pay/init", [=](const Value& body) {
    const Product* const product = requireProduct(body["product"]);
    requireBudget(club, product->fee);
    return createOrder(club, "diamonds", product->id);
  });
  server.on("store/buyGiftBox", [=](const Value& body) {
    requireBudget(club, tables()["PayItem"][body["product"].text()]["fee"].num());
    requireOnSale(club, body["product"], true);  // before the payment, because a paid order must be delivered
    return createOrder(club, "giftBox", body["product"]);
  });
  server.on("pay/test", [=](const Value& body) { return deliver(club, body["orderID"]); });
  server.on("pay/checkArrived", [=](const Value& body) {
    const Value reply = deliver(club, body["orderID"]);
    for (const char* balance : {"d", "bkd"}) reply.set(balance, club.info[balance]);
    reply.set("ok", 0);  // 0 means that the order has been delivered
    return reply;
  });
}

// ---- VIP ----

// A single large payment unlocks VIP support.
Value contactOf(const TrialClub& club) {
  const bool hasPaid = club.modeState("payments")["highest"].num() >= minPaymentForContact;
  // 0 hides the offer of VIP support, 1 shows it, and 2 shows how to contact the support.
  const int state = hasPaid ? 2 : club.info["vip"]["lvl"].num() > 0 ? 1 : 0;
  return {{"GsSetting",
           {{"enable", 1},
            {"singlePayAmount", minPaymentForContact},
            {"QQ", "5550142"},
            {"url", "https://vip.harbour-town.example/"}}},
          {"player", {{"GsState", state}}}};
}

void serveVip(const TrialClub& club, GameServer& server) {
  server.on("player/getGsSetting", [=](const Value&) { return contactOf(club); });
  const Value bags = club.modeState("vipBags");
  server.on("store/vipinfo", [=](const Value&) -> Value {
    return {{"vip", club.info["vip"].clone()}, {"vipBag", {{"bag", bags.clone()}}}};
  });
  server.on("store/vipbag", [=](const Value& body) -> Value {
    const std::string level = body["ID"].text();
    const Value bag = tables()["VIPBag"][level];
    if (!bag.isRecord() || body["ID"].num() > club.info["vip"]["lvl"].num())
      throw Refused{"Your VIP level is too low for this."};
    if (bags.has(level)) throw Refused{"You already own this."};
    const Value cost = club.pay("d", bag["cost"].num());
    bags.set(level, true);
    return {{"cost", cost}, {"gift", club.give(bag["contents"])}};
  });
}

SERVE(servePayments, serveVip);

}  // namespace

PaymentTotal totalPaid(const TrialClub& club) {
  PaymentTotal total;
  for (const auto& [id, order] : club.modeState("orders").entries()) {
    if (!order.has("arrived")) continue;
    const Product* const product = std::ranges::find(products, order["product"].text(), &Product::id);
    const bool isBox = product == std::end(products);
    total.money += isBox ? tables()["PayItem"][order["product"].text()]["fee"].num() : product->fee;
    total.receivedDiamonds += order["arrived"]["totalDiamond"].num();
  }
  return total;
}

}  // namespace club
