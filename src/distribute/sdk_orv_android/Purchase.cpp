// Real-money purchases. The game server creates an order, the publisher's software collects the money, and
// the client polls the game server until the items have arrived.
#include <algorithm>

#include "distribute/sdk_orv_android/SdkHandlers.h"
#include "game/account/PlayerInfoModel.h"
#include "game/pay/RealMoney.h"
#include "game/requests/Store.h"
#include "host/NativeEvents.h"
#include "host/Session.h"
#include "tessel/Dialogs.h"
#include "tessel/Popups.h"

namespace club {
namespace {

constexpr int pauseInFrames = 30;
constexpr double secondsUntilQuestion = 10;

struct Selling {
  std::shared_ptr<DialogFrame> overlay;
  Deferred<bool> paid;
};
Selling& selling() { return service<Selling>(); }

void block(bool on) {
  auto& overlay = selling().overlay;
  if (on && !alive(overlay)) overlay = dialogs().showWaitDialog();
  if (!on && alive(overlay)) overlay->close();
  if (!on) overlay = nullptr;
}

void track(const char* token) { natevt().trig(native::AdjustReport, token); }

void tellReyun(const char* message, const Value& order, const MoneyOffer& offer) {
  Args told{order, "alipay", "CNY", offer.price, 1, offer.id, 1};
  if (message == std::string_view("Reyun_Payment")) told.push_back(PlayerInfoModel().getLevel());
  natevt().send(message, told);
}

struct Kind {
  const char* message;
  Request (*order)(const MoneyOffer&);
  const char* beginsToken;  // tracking token for the start of a purchase; "" for none
  const char* boughtToken;
};
constexpr Kind kinds[] = {
    {"Do_Pay", [](const MoneyOffer& offer) { return req::payInit(offer.id, offer.isOfAge); },
     "FB_Added_Payment_Info_A", "FB_Purchase_A"},
    {"Do_Pay_Special", [](const MoneyOffer& offer) { return req::buyGiftBox(offer.id); }, "", "FB_Purchase"},
};

// Returns the server's reply once the items have arrived, or nothing if the player gives up.
Task<Value> arrival(Value order) {
  do {
    const double since = hostTime().unscaled;
    do {
      block(true);
      for (int frame = 0; frame < pauseInFrames; ++frame) co_await nextFrame();
      const Reply asked = co_await req::payCheckArrived(order).asMessage();
      if (asked.success && asked.val["ok"].isNumber() && asked.val["ok"] == 0) co_return asked.val;
    } while (hostTime().unscaled - since <= secondsUntilQuestion);
    block(false);
  } while (co_await confirmed("charge_failed_title", "charge_failed_msg"));
  co_return Value();
}

Task<Value> sell(const Kind* kind, std::shared_ptr<MoneyOffer> offer) {
  if (*kind->beginsToken) track(kind->beginsToken);
  block(true);
  const Reply ordered = co_await kind->order(*offer);
  if (!ordered.success) {
    block(false);
    co_return Value();
  }
  const Value order = ordered.val["order_id"];
  tellReyun("Reyun_PaymentStart", order, *offer);

  const Deferred<bool> paid = selling().paid = Deferred<bool>();
  natevt().trig(native::SDK_Pay, offer->name, offer->id, offer->price, order);
  const bool isPaid = co_await paid;
  block(false);
  if (!isPaid) {
    showAlertPop("training_dribbleKickFail", "charge_failed");
    co_return Value();
  }
  const Value arrived = co_await arrival(order);
  if (arrived.isAbsent()) co_return Value();
  block(false);
  showAlertPop("charge_success_title", "charge_success");
  tellReyun("Reyun_Payment", order, *offer);
  for (const char* token : {"ADJUST_PAY_COMPLETED_Android", kind->boughtToken}) track(token);
  if (!offer->isGiftBox && PlayerInfoModel().getVipCost() == 0) track("ADJUST_FIRST_PAY_Android");
  co_return arrived;
}

Task<> serve(const Kind* kind, std::shared_ptr<MoneyOffer> offer) {
  offer->arrived.give(co_await sell(kind, offer));
}

Value takeResult(bool paid) {
  selling().paid.give(paid);
  return {};
}

REGISTER(SdkHandlers, {[] {
           natevt().reg(native::HasPurchaseSystem, [](const Args&) { return Value(true); });
           natevt().reg(native::Dist_PaySuccess, [](const Args&) { return takeResult(true); });
           natevt().reg(native::Dist_PayFail, [](const Args&) { return takeResult(false); });
           for (const Kind& kind : kinds)
             natevt().reg(kind.message, [&kind](const Args& given) -> Value {
               if (const auto offer = given[0].as<MoneyOffer>()) launch(serve(&kind, offer));
               return {};
             });
         }});

}  // namespace
}  // namespace club
