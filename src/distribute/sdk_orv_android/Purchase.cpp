// Real-money purchases. The game server creates an order, the publisher's software collects the money, and
// the client polls the game server until the items have arrived.
#include "distribute/sdk_orv_android/SdkHandlers.h"
#include "game/account/PlayerInfoModel.h"
#include "game/pay/RealMoney.h"
#include "host/NativeEvents.h"
#include "host/Session.h"
#include "tessel/Dialogs.h"
#include "tessel/Popups.h"

namespace club {
namespace {

constexpr Endpoint payCheckArrived{"pay/checkArrived", "orderID"};

constexpr int pauseInFrames = 30;
constexpr double secondsUntilQuestion = 10;

struct PurchaseState {
  std::shared_ptr<DialogFrame> overlay;
  Deferred<bool> paid;
};
PurchaseState& purchaseState() { return service<PurchaseState>(); }

void blockInput(bool on) {
  auto& overlay = purchaseState().overlay;
  if (on && !isAlive(overlay)) overlay = dialogs().showWaitDialog();
  if (!on && isAlive(overlay)) overlay->close();
  if (!on) overlay = nullptr;
}

void track(const char* token) { natevt().trig(native::AdjustReport, token); }

struct PurchaseKind {
  const char* message;
  Request (*order)(const RealMoneyOffer&);
  const char* startToken;  // tracking token for the start of a purchase; "" for none
  const char* purchaseToken;
};
constexpr PurchaseKind kinds[] = {
    {native::Do_Pay, [](const RealMoneyOffer& offer) { return payInit(offer.id, offer.isBuyerAdult); },
     "FB_Added_Payment_Info_A", "FB_Purchase_A"},
    {native::Do_Pay_Special, [](const RealMoneyOffer& offer) { return buyGiftBox(offer.id); }, "",
     "FB_Purchase"},
};

// Returns the server's reply once the items have arrived, or nothing if the player gives up.
Task<Value> waitForArrival(Value order) {
  do {
    const double startedAt = hostTime().realTime;
    do {
      blockInput(true);
      for (int frame = 0; frame < pauseInFrames; ++frame) co_await nextFrame();
      const Reply check = co_await payCheckArrived(order).asBackgroundAction();
      // An `ok` of 0 means that the items have arrived.
      if (check.success && check.val["ok"].isNumber() && check.val["ok"] == 0) co_return check.val;
    } while (hostTime().realTime - startedAt <= secondsUntilQuestion);
    blockInput(false);
  } while (co_await askToConfirm("charge_failed_title", "charge_failed_msg"));
  co_return Value();
}

Task<Value> sell(const PurchaseKind* kind, std::shared_ptr<RealMoneyOffer> offer) {
  if (*kind->startToken) track(kind->startToken);
  blockInput(true);
  const Reply orderReply = co_await kind->order(*offer);
  if (!orderReply.success) {
    blockInput(false);
    co_return Value();
  }
  const Value order = orderReply.val["order_id"];
  Args report{order, "alipay", "CNY", offer->price, 1, offer->id, 1};
  natevt().send(native::Reyun_PaymentStart, report);

  const Deferred<bool> paid = purchaseState().paid = Deferred<bool>();
  natevt().trig(native::SDK_Pay, offer->name, offer->id, offer->price, order);
  const bool isPaid = co_await paid;
  blockInput(false);
  if (!isPaid) {
    showAlertPop("training_dribbleKickFail", "charge_failed");  // the title is only "Failed"
    co_return Value();
  }
  const Value payment = co_await waitForArrival(order);
  if (payment.isAbsent()) co_return Value();
  blockInput(false);
  showAlertPop("charge_success_title", "charge_success");
  report.push_back(PlayerInfoModel().getLevel());
  natevt().send(native::Reyun_Payment, report);
  track("ADJUST_PAY_COMPLETED_Android");
  track(kind->purchaseToken);
  if (!offer->isGiftBox && PlayerInfoModel().getVipSpending() == 0) track("ADJUST_FIRST_PAY_Android");
  co_return payment;
}

Task<> handlePurchase(const PurchaseKind* kind, std::shared_ptr<RealMoneyOffer> offer) {
  offer->paymentReply.give(co_await sell(kind, offer));
}

REGISTER(SdkHandlers, {[] {
           natevt().reg(native::HasPurchaseSystem, [] { return true; });
           natevt().reg(native::Dist_PaySuccess, [] { purchaseState().paid.give(true); });
           natevt().reg(native::Dist_PayFail, [] { purchaseState().paid.give(false); });
           for (const PurchaseKind& kind : kinds)
             natevt().reg(kind.message, [&kind](const Args& arguments) {
               if (const auto offer = arguments[0].as<RealMoneyOffer>()) launch(handlePurchase(&kind, offer));
             });
         }});

}  // namespace
}  // namespace club
