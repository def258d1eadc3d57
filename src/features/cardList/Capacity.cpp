// Sells extra card slots.
#include "core/Lang.h"
#include "core/Tables.h"
#include "game/Screens.h"
#include "game/items/Grant.h"
#include "game/pay/Affordable.h"
#include "game/pay/Price.h"
#include "game/reports/CustomEvent.h"
#include "game/requests/Store.h"
#include "host/Labels.h"
#include "tessel/BaseCtrl.h"
#include "tessel/Popups.h"
#include "tessel/dialog/DialogView.h"

namespace club::cardList {
namespace {

constexpr int product = 4;

struct PlayerLimitView : DialogView {
  Ui<BackButton> btnClose{this, "close"};
  Ui<Node> displayArea{this, "displayArea"};
  Ui<Node> showArea{displayArea, "showArea"}, limitArea{displayArea, "limitArea"};
  Ui<Price> cost{showArea, "cost"};
  Ui<Text> desc{showArea, "desc"}, limitCount{showArea, "limitCount"};
  Ui<VmButton> btnConfirm{showArea, "btnConfirm"};
};

struct PlayerLimitCtrl : CtrlOf<PlayerLimitView> {
  const Value row = tables().row("Mall", product);
  int bought = 0;

  void init() override {
    view->btnConfirm->onClick([this] { run(buyPlaces()); });
  }
  void refresh() override { view->displayArea->hide(); }
  void onEnterScene() override { whileShown.run(ask()); }

  Task<> ask() {
    const Reply mall = co_await req::mallInfo().asQuestion();
    const Value places = mall.val[std::to_string(product)];
    if (mall.success && places.isRecord()) show(places["cnt"]);
  }

  void show(const Value& count) {
    bought = count.toint();
    const int most = row["timesLimit"].toint();
    view->displayArea->show();
    view->showArea->show(bought < most);
    view->limitArea->show(bought >= most);
    view->cost->set("x" + price().text());
    view->desc->set(trans("player_buy_desc", "+ ", row["bagLimit"]));
    view->limitCount->set(trans("buy_count", most - bought, most));
  }
  Value price() const { return row["price"][bought]; }

  Task<> buyPlaces() {
    if (!co_await affordable(price(), "d", "diamondNotEnoughAndBuy")) co_return;
    if (!co_await confirmExpenseAgain("player_capacity", "player_limit_base")) co_return;
    const Reply sold = co_await req::mallBuy(product);
    if (!sold.success || sold.val.size() == 0) co_return;
    grant(sold.val["gift"]);
    show(sold.val["cnt"]);
    showToast(trans("playerCapacity_successTips", sold.val["gift"]["bagLimit"]));
  }
};

void reportPurchase(const Reply& bought) {
  if (bought.body["ID"] == product) reportCost(bought.val["cost"], "1");
}
REPORTS({"mall/buy", reportPurchase});

SCREEN(Capacity, PlayerLimitCtrl, "Assets/MorvaneRes/Game/UI/Scene/PlayerList/PlayerLimitBuy.prefab");

ICON_LABELS({"limitArea", "You have bought all player slots."});

LABELS({"PlayerLimitCtrl", "more player slots"}, {"displayArea", ""});

}  // namespace
}  // namespace club::cardList
