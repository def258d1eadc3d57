// An event that sells items in gift boxes
#include <algorithm>
#include <string>

#include "rules/TableConstants.h"
#include "trial/Serve.h"
#include "trial/activities/Activities.h"

namespace club {
namespace {

struct Box {
  int id, item, count = 1;
  const char* currency;
  double price, oldPrice = 0;
  int limitType = LimitType::Unlimited, limit = 0;
};
constexpr Box boxes[] = {
    {.id = 3,
     .item = 1002,
     .count = 5,
     .currency = "d",
     .price = 40,
     .oldPrice = 80,
     .limitType = LimitType::LimitedPerActivity,
     .limit = 5},
    {.id = 7, .item = CommonConstants::SweepItemId, .count = 10, .currency = "m", .price = 50'000},
    {.id = 1, .item = 1003, .currency = "d", .price = 60, .limitType = LimitType::LimitedPerDay, .limit = 2}};

Value contentsOf(const Box& box, int count) { return {{"item", makeItemList(box.item, box.count * count)}}; }

Value salesOf(const TrialClub& club, const Box& box) {
  const Value sales = box.limitType == LimitType::LimitedPerDay ? today(club, "TimeLimitGiftBag")
                                                                : club.modeState("TimeLimitGiftBag");
  const std::string name = "box" + std::to_string(box.id);
  return sales.ensureRecordAt(name);
}

Value boxesOnSale(const TrialClub& club) {
  const Value store = Value::list();
  for (const Box& box : boxes) {
    store.push({{"idBox", box.id},
                {"contents", contentsOf(box, 1)},
                {"price", box.price},
                {"currencytype", box.currency},
                {"baseboard", 1},
                {"limitType", box.limitType},
                {"limitAmount", box.limit},
                {"buyCount", salesOf(club, box)["cnt"].num()},
                {"plate", ItemPlateType::OrdinaryItemMulti}});
    if (box.oldPrice > 0) store[store.size() - 1].set("ordinalPrice", box.oldPrice);
  }
  return {{"store", store}};
}

Value sellBox(const TrialClub& club, const Value& body) {
  const auto* box = std::ranges::find(boxes, body["idBox"].toint(), &Box::id);
  if (box == std::end(boxes)) throw Refused{"This isn't for sale."};
  const int count = requireCount(body["num"]);
  const Value sale = sell(club, {.currency = box->currency,
                                 .price = box->price * count,
                                 .contents = contentsOf(*box, count),
                                 .count = count,
                                 .record = salesOf(club, *box),
                                 .limit = box->limit});
  return {{"gift", sale["contents"]}, {"cost", sale["cost"]}};
}

REGISTER(ServerActivity, {.kind = "TimeLimitGiftBag",
                          .name = "Gift Box Sale",
                          .desc = "Good things for less.",
                          .record = boxesOnSale,
                          .durationDays = 7,
                          .pauseDays = 3,
                          .isExtendedByMissedDays = true});

SERVE([](const TrialClub& club, GameServer& server) {
  server.on("activity/buyGiftBag",
            ifActive(club, "TimeLimitGiftBag", [=](const Value& body) { return sellBox(club, body); }));
});

}  // namespace
}  // namespace club
