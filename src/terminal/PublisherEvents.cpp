#include "terminal/PublisherEvents.h"

#include "game/pay/RealMoney.h"
#include "host/NativeEvents.h"
#include "host/NativeNames.h"
#include "libs/Text.h"
#include "tessel/Popups.h"

namespace club::terminal {
namespace {

Task<bool> confirmPayment(std::string purchase) {
  const std::string question = "Buy " + purchase + "? You need no real money.";
  co_return co_await askToConfirm("charge", question);
}

Task<> charge(std::string service) {
  natevt().trig(co_await confirmPayment(service) ? native::Dist_PaySuccess : native::Dist_PayFail);
}

Task<> sell(std::shared_ptr<RealMoneyOffer> offer) {
  if (!co_await confirmPayment(offer->name + " for " + offer->displayPrice))
    co_return offer->paymentReply.give(Value());
  const Value payment = co_await makeTestPayment(offer);
  offer->paymentReply.give(payment);
  if (payment.isAbsent() || offer->isGiftBox) co_return;  // gift boxes show their own dialog
  const double diamonds = payment["totalDiamond"].num();
  const std::string received = diamonds > 0 ? format("%.0f diamonds", diamonds) : offer->name;
  showToast(format("You received %s.", received.c_str()));
}

}  // namespace

Value handlePublisherEvent(const std::string& event, const Args& args) {
  if (event == native::HasPurchaseSystem || event == native::IsSharingForbidden) return true;
  if (event == native::Do_Share) showToast("publisher_noSharing");
  if (event == native::SDK_OpenWebView) showToast("publisher_noPage");
  if (event == native::SDK_Pay) launch(charge(args[0].text()));
  if (event != native::Do_Pay && event != native::Do_Pay_Special) return {};
  launch(sell(args[0].as<RealMoneyOffer>()));
  return {};
}

}  // namespace club::terminal
