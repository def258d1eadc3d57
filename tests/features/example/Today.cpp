// The list of today's offers, each with a button to buy it.
#include "core/Format.h"
#include "features/example/Offers.h"
#include "tessel/BaseCtrl.h"
#include "tessel/Popups.h"
#include "tessel/control/ListView.h"
#include "tessel/control/Timer.h"
#include "tessel/requests/Store.h"

namespace club::offers {
namespace {

struct OfferRow : View {
  Ui<Text> name{this, "name"}, price{this, "price"};
  Ui<Node> sold{this, "sold"};
  Ui<VmButton> btnBuy{this, "btnBuy"};
};

struct TodayView : View {
  Ui<BackButton> btnBack{this, "btnBack"};
  Ui<Text> timeLeft{this, "timeLeft"};
  Ui<ListView<OfferRow>> offers{this, "offers"};
};

struct TodayCtrl : CtrlOf<TodayView> {
  Task<> aheadRequest() override {
    const Reply today = co_await req::mallInfo();
    if (today.success) Offers::take(today.val);
  }

  void init() override {
    view->offers->fill = [this](OfferRow& row, const Value& one) {
      row.name->set(one[offer::name]);
      row.price->set(formatIntWithComma(one[offer::price]));
      row.sold->show(one[offer::sold]);
      row.btnBuy->onClick([this, one] { run(buy(one)); });
    };
  }

  void refresh() override { view->offers->refresh(Offers().list(), args[0]); }
  Args getStatusData() override { return {view->offers->getScrollNormalizedPos()}; }

  void onEnterScene() override {
    shown.on(Offers::Changed, [this] { view->offers->refillAll(); });
    shown.run(countDown(Offers().data["ends"],
                        [this](double left) { view->timeLeft->set(convertSecondToTime(left)); }));
  }

  Task<> buy(Value one) {
    if (!co_await confirmed("tips", "comfirm_tips")) co_return;
    const Reply bought = co_await req::mallBuy(one[offer::id]);
    if (!bought.success) co_return;  // the player has been told why
    Offers::bought(one);
    showToast("buy_item_success");
  }
};

SCREEN(Today, TodayCtrl, "Assets/Offers/Today.prefab");

}  // namespace
}  // namespace club::offers
