#include "game/pay/RealMoney.h"

#include <memory>

#include "game/account/ClientFields.h"
#include "game/account/LevelNotices.h"
#include "game/account/PlayerInfoModel.h"
#include "game/account/Records.h"
#include "game/items/Grant.h"
#include "game/pay/Cost.h"
#include "game/pay/Currency.h"
#include "game/reports/CustomEvent.h"
#include "host/NativeEvents.h"
#include "tessel/Poll.h"

namespace club {
namespace {

constexpr Endpoint payTest{"pay/test", "orderID"};

Task<Value> payOnDevice(std::shared_ptr<RealMoneyOffer> offer) {
  natevt().trig(offer->isGiftBox ? native::Do_Pay_Special : native::Do_Pay, offer);
  co_return co_await offer->paymentReply;
}

// A test payment contains the number of diamonds received, not the new balance.
Value storeDiamonds(const RealMoneyOffer& offer, const Value& payment) {
  const PlayerInfoModel me;
  const EconomyCategory category{.phylum = "pay", .genus = offer.id};
  const double diamonds =
      payment["d"].optionalNumber().value_or(me.getDiamond() + payment["totalDiamond"].num());
  const double black = payment["bkd"].optionalNumber().value_or(balanceOf("bkd"));
  report("GetDiamond", "1", diamonds - me.getDiamond(), category);
  report("GetBlackDiamond", "1", black - balanceOf("bkd"), category);
  setBalanceFromServer("d", diamonds);
  setBalanceFromServer("bkd", black);
  sendSafely(Charge_Success);
  return payment;
}

// Repeats the request until it succeeds, because the reply updates the VIP level.
Task<> refreshVip() {
  Reply reply = co_await vipInfo();
  for (PollDelay delay(1); !reply.success; reply = co_await vipInfo().asQuery())
    co_await seconds(delay.nextAfter(reply), Clock::Real);
}

Task<> completePurchase(std::shared_ptr<RealMoneyOffer> offer, Deferred<Value> answer) {
  const Value payment = co_await (hasAppStore() ? payOnDevice(offer) : makeTestPayment(offer));
  answer.give(payment.isAbsent() ? Value()
              : offer->isGiftBox ? grantBoughtBox(payment)
                                 : storeDiamonds(*offer, payment));
  if (!payment.isAbsent() && !offer->isGiftBox) co_await refreshVip();
}

}  // namespace

Request payInit(const Value& product, bool isAdult) {
  return {"pay/init",
          {{"product", product}, {"notfull18", isAdult ? 0 : 1}, {"device", clientFields(deviceFieldNames)}}};
}

Task<Value> makeTestPayment(std::shared_ptr<RealMoneyOffer> offer) {
  const Reply order =
      co_await (offer->isGiftBox ? buyGiftBox(offer->id) : payInit(offer->id, offer->isBuyerAdult));
  if (!order.success) co_return Value();
  const Reply reply = co_await payTest(order.val["order_id"]);
  co_return reply.success ? reply.val : Value();
}

bool hasAppStore() { return natevt().trig(native::HasPurchaseSystem).isTruthy(); }

Deferred<Value> buyWithRealMoney(const RealMoneyOffer& offer) {
  const Deferred<Value> answer;
  launch(completePurchase(std::make_shared<RealMoneyOffer>(offer), answer));
  return answer;
}

Value grantBoughtBox(const Value& reply) {
  const LevelNoticePause notices;
  if (const auto black = reply["bkd"].optionalNumber()) setBalanceFromServer("bkd", *black);
  const Value goods = reply["contents"].isRecord() ? reply["contents"].clone() : Value::record();
  goods.set("vip", reply["vip"]);
  grant(goods);
  // `setVipSpending` needs the new VIP level, which `grant` has set.
  if (const auto total = reply["vip"]["d"].optionalNumber()) PlayerInfoModel().setVipSpending(*total);
  return goods;
}

}  // namespace club
