// The list of today's offers, with a button to buy each offer
#include "core/Format.h"
#include "features/example/Offers.h"
#include "game/pay/Price.h"
#include "game/pay/Purchase.h"
#include "host/Labels.h"
#include "tessel/BaseCtrl.h"
#include "tessel/Popups.h"
#include "tessel/control/ListView.h"
#include "tessel/control/Timer.h"

namespace club::offers {
namespace {

struct OfferRow : View {
  Ui<Text> name{this, "name"};
  Ui<AskedPrice> price{this, "price", "m"};  // in money
  Ui<Node> sold{this, "sold"};
  Ui<PricedButton> btnBuy{this, "btnBuy", *price};

  void initView(const Offer& offer) {
    name->set(offer.name());
    price->set(formatIntWithComma(offer.price()));
    sold->show(offer.isSold());
  }
};

struct TodayView : View {
  Ui<BackButton> btnBack{this, "btnBack"};
  Ui<Text> timeLeft{this, "timeLeft"};
  Ui<ListView<OfferRow, Offer>> offers{this, "offers"};
};

struct TodayCtrl : CtrlOf<TodayView> {
  Task<> requestData() override { take((co_await offersToday()).val); }

  void init() override {
    view->offers->fill = [this](OfferRow& row, const Offer& offer) {
      row.btnBuy->onClick([this, offer] { run(clickBuy(offer)); });
    };
  }

  void refresh() override { view->offers->refresh(all(), savedState); }
  Value stateToSave() override { return view->offers->getScrollNormalizedPos(); }

  void onEnterScene() override {
    whileShown.on(Changed, [this] { view->offers->refresh(all(), view->offers->getScrollNormalizedPos()); });
    whileShown.run(
        countDown(nextOffersAt(), [this](double left) { view->timeLeft->set(formatTimeWithDays(left)); }));
  }

  Task<> clickBuy(Offer offer) {
    if (!co_await askToConfirm("tips", "comfirm_tips")) co_return;
    const Reply bought = co_await buy(buyOffer(offer.id()));
    if (!bought.success) co_return;  // the player has seen the reason
    markSold(offer);
    showToast("buy_item_success");
  }
};

SCREEN(Today, TodayCtrl, "Assets/Offers/Today.prefab");

LABELS({"TodayCtrl", "today's offers"});
ICON_LABELS({"offers/sold", "(sold)"});

}  // namespace
}  // namespace club::offers
