#include "game/pay/RealMoney.h"

#include <memory>

#include "game/account/LevelNotices.h"
#include "game/account/PlayerInfoModel.h"
#include "game/account/Records.h"
#include "game/items/Grant.h"
#include "game/pay/Cost.h"
#include "game/pay/Currency.h"
#include "game/reports/CustomEvent.h"
#include "game/requests/Store.h"
#include "host/NativeEvents.h"
#include "tessel/Poll.h"

namespace club {
namespace {

Task<Value> payOnDevice(std::shared_ptr<MoneyOffer> offer) {
  natevt().trig(offer->isGiftBox ? "Do_Pay_Special" : "Do_Pay", offer);
  co_return co_await offer->arrived;
}

// The server sends new totals, but for test payments only the number of new diamonds. Gains must be reported
// before the balances change.
Value takeDiamonds(const MoneyOffer& offer, const Value& arrived) {
  const PlayerInfoModel me;
  const EconomyCategory category{.phylum = "pay", .genus = offer.id};
  const double diamonds = arrived["d"].number().value_or(me.getDiamond() + arrived["totalDiamond"].num());
  const double black = arrived["bkd"].number().value_or(balanceOf("bkd"));
  report("GetDiamond", "1", diamonds - me.getDiamond(), category);
  report("GetBlackDiamond", "1", black - balanceOf("bkd"), category);
  setBalanceFromServer("d", diamonds);
  setBalanceFromServer("bkd", black);
  announce(Charge_Success);
  return arrived;
}

// Repeats the request until it succeeds, because the VIP level decides whether payments earn honour diamonds.
Task<> hearOfVip() {
  Reply told = co_await req::vipInfo();
  for (Pause untilAsked(1); !told.success; told = co_await req::vipInfo().asQuestion())
    co_await seconds(untilAsked.after(told), Clock::Real);
}

Task<> sell(std::shared_ptr<MoneyOffer> offer, Deferred<Value> answer) {
  const Value arrived = co_await (hasAppStore() ? payOnDevice(offer) : makeTestPayment(offer));
  answer.give(arrived.isAbsent() ? Value()
              : offer->isGiftBox ? grantBoughtBox(arrived)
                                 : takeDiamonds(*offer, arrived));
  if (!arrived.isAbsent() && !offer->isGiftBox) co_await hearOfVip();
}

}  // namespace

Task<Value> makeTestPayment(std::shared_ptr<MoneyOffer> offer) {
  const Reply ordered =
      co_await (offer->isGiftBox ? req::buyGiftBox(offer->id) : req::payInit(offer->id, offer->isOfAge));
  if (!ordered.success) co_return Value();
  const Reply paid = co_await req::payTest(ordered.val["order_id"]);
  co_return paid.success ? paid.val : Value();
}

bool hasAppStore() { return natevt().trig(native::HasPurchaseSystem).isTrue(); }

Deferred<Value> buyForRealMoney(const MoneyOffer& offer) {
  const Deferred<Value> answer;
  launch(sell(std::make_shared<MoneyOffer>(offer), answer));
  return answer;
}

Value grantBoughtBox(const Value& reply) {
  const LevelNoticePause notices;  // delays level notices until the box is open
  if (const auto black = reply["bkd"].number()) setBalanceFromServer("bkd", *black);
  const Value goods = reply["contents"].isRecord() ? reply["contents"].clone() : Value::record();
  goods.set("vip", reply["vip"]);
  grant(goods);
  // The VIP level must change first, because it decides whether payments earn honour diamonds.
  if (const auto paid = reply["vip"]["d"].number()) PlayerInfoModel().setVipCost(*paid);
  return goods;
}

}  // namespace club
