// Purchases for real money: the game server makes an order, the device's store takes the money, and then the
// server is asked until what was bought has arrived.
#include "game/pay/RealMoney.h"

#include <algorithm>

#include "distribute/sdk_orv_android/SdkPart.h"
#include "game/account/PlayerInfoModel.h"
#include "game/reports/CustomEvent.h"
#include "host/Session.h"
#include "tessel/Dialogs.h"
#include "tessel/Popups.h"
#include "tessel/requests/Store.h"

namespace club {
namespace {

constexpr int framesBetween = 30;  // two questions
constexpr double patience = 10;    // seconds of them, until the player is asked whether to go on

struct Selling {
  std::shared_ptr<DialogFrame> overlay;  // over the screen while a purchase is under way
  Answer<bool> paid;                     // of the purchase that waits for the store: the last one
};
Selling& selling() { return service<Selling>(); }

void block(bool on) {
  auto& overlay = selling().overlay;
  if (on && !alive(overlay)) overlay = dialogs().showWait();
  if (!on && alive(overlay)) overlay->close();
  if (!on) overlay = nullptr;
}

void track(const char* token) { natevt().trig(native::AdjustReport, token); }

void tellReyun(const char* message, const Value& order, const Offer& offer) {
  Args told{order, "alipay", "CNY", offer.price, 1, offer.id, 1};
  if (message == std::string_view("Reyun_Payment")) told.push_back(PlayerInfoModel().getLevel());
  natevt().send(message, told);
}

// Diamonds are reported as gains, so before the balances change. One that the server doesn't name stays.
void takeDiamonds(const Offer& offer, const Value& arrived) {
  const PlayerInfoModel me;
  if (me.getVipCost() == 0) track("ADJUST_FIRST_PAY_Android");
  const EconomyCategory category{.phylum = "pay", .genus = offer.id};
  const auto gain = [&](const char* field, double now) {
    return arrived.has(field) ? arrived[field].num() - now : 0;
  };
  report("GetDiamond", "1", gain("d", me.getDiamond()), category);
  report("GetBlackDiamond", "1", gain("bkd", me.getBlackDiamond()), category);
  if (arrived.has("d")) me.setDiamond(arrived["d"].num());
  if (arrived.has("bkd")) me.setBlackDiamond(arrived["bkd"].num());
  send(Charge_Success);
}

struct Kind {
  const char* message;
  Request (*order)(const Value& product);
  const char* beginsToken;  // "" for none
  const char* boughtToken;
  void (*take)(const Offer&, const Value& arrived);
};
constexpr Kind kinds[] = {
    {"Do_Pay", [](const Value& product) { return req::payInit(product, true); }, "FB_Added_Payment_Info_A",
     "FB_Purchase_A", takeDiamonds},
    {"Do_Pay_Special", [](const Value& product) { return req::buyGiftBox(product); }, "", "FB_Purchase",
     [](const Offer&, const Value&) {}},
};

// What the server says of an order that has arrived; absent when the player doesn't want to wait any longer.
Task<Value> arrival(Value order) {
  do {
    const double since = gameClock().unscaled;
    do {
      block(true);
      for (int frame = 0; frame < framesBetween; ++frame) co_await nextFrame();
      const Reply asked = co_await req::payCheckArrived(order).quietly();
      if (asked.success && asked.val["ok"] == 0) co_return asked.val;
    } while (gameClock().unscaled - since <= patience);
    block(false);
  } while (co_await confirmed("charge_failed_title", "charge_failed_msg"));
  co_return Value();
}

Task<> sell(const Kind* kind, std::shared_ptr<Offer> offer) {
  if (*kind->beginsToken) track(kind->beginsToken);
  block(true);
  const Reply ordered = co_await kind->order(offer->id);
  if (!ordered.success) co_return block(false);
  const Value order = ordered.val["order_id"];
  tellReyun("Reyun_PaymentStart", order, *offer);

  const Answer<bool> paid = selling().paid = Answer<bool>();
  natevt().trig(native::SDK_Pay, offer->name, offer->id, offer->price, order);
  const bool isPaid = co_await paid;
  block(false);
  if (!isPaid) {
    showAlertPop("training_dribbleKickFail", "charge_failed");
    co_return;
  }
  const Value arrived = co_await arrival(order);
  if (arrived.absent()) co_return;
  block(false);
  showAlertPop("charge_success_title", "charge_success");
  tellReyun("Reyun_Payment", order, *offer);
  for (const char* token : {"ADJUST_PAY_COMPLETED_Android", kind->boughtToken}) track(token);
  kind->take(*offer, arrived);
  if (offer->bought) offer->bought(arrived["contents"]);
}

Value takeResult(bool paid) {
  selling().paid.give(paid);
  return {};
}

REGISTER(SdkPart, {[] {
           natevt().reg(native::HasPurchaseSystem, [](const Args&) { return Value(true); });
           natevt().reg(native::Dist_PaySuccess, [](const Args&) { return takeResult(true); });
           natevt().reg(native::Dist_PayFail, [](const Args&) { return takeResult(false); });
           for (const Kind& kind : kinds)
             natevt().reg(kind.message, [&kind](const Args& given) -> Value {
               if (const auto offer = given[0].as<Offer>()) launch(sell(&kind, offer));
               return {};
             });
         }});

}  // namespace
}  // namespace club
