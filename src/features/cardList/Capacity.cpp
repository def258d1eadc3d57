// Sells extra card slots.
#include "core/Lang.h"
#include "core/Tables.h"
#include "game/Screens.h"
#include "game/items/Grant.h"
#include "game/pay/Price.h"
#include "game/pay/RequireBalance.h"
#include "game/reports/CustomEvent.h"
#include "host/Labels.h"
#include "rules/TableConstants.h"
#include "tessel/BaseCtrl.h"
#include "tessel/Popups.h"
#include "tessel/Request.h"
#include "tessel/dialog/DialogView.h"

namespace club::cardList {
namespace {

constexpr Endpoint mallInfo{"mall/info"};
constexpr Endpoint mallBuy{"mall/buy", "ID"};

struct PlayerLimitView : DialogView {
  Ui<BackButton> btnClose{this, "close"};
  Ui<Node> displayArea{this, "displayArea"};
  Ui<Node> showArea{displayArea, "showArea"}, limitArea{displayArea, "limitArea"};
  Ui<Price> cost{showArea, "cost"};
  Ui<Text> desc{showArea, "desc"}, limitCount{showArea, "limitCount"};
  Ui<PricedButton> btnConfirm{showArea, "btnConfirm", *cost};
};

struct PlayerLimitCtrl : CtrlOf<PlayerLimitView> {
  const Value row = tables().row("Mall", squadLimitOfferId);
  int purchaseCount = 0;

  void init() override {
    view->btnConfirm->onClick([this] { run(buySlots()); });
  }
  void refresh() override { view->displayArea->hide(); }
  void onEnterScene() override { whileShown.run(load()); }

  Task<> load() {
    const Reply mall = co_await mallInfo().asQuery();
    const Value offer = mall.val[std::to_string(squadLimitOfferId)];
    if (mall.success && offer.isRecord()) show(offer["cnt"]);
  }

  void show(const Value& count) {
    purchaseCount = count.toint();
    const int limit = row["timesLimit"].toint();
    view->displayArea->show();
    view->showArea->show(purchaseCount < limit);
    view->limitArea->show(purchaseCount >= limit);
    view->cost->setCount(price());
    view->desc->set(trans("player_buy_desc", "+ ", row["bagLimit"]));
    view->limitCount->set(trans("buy_count", limit - purchaseCount, limit));
  }
  Value price() const { return row["price"][purchaseCount]; }

  Task<> buySlots() {
    if (!co_await requireBalance(price(), "d", "diamondNotEnoughAndBuy")) co_return;
    if (!co_await confirmExpenseAgainIfRequired("player_capacity", "player_limit_base")) co_return;
    const Reply reply = co_await mallBuy(squadLimitOfferId);
    if (!reply.success || reply.val.size() == 0) co_return;
    grant(reply.val["gift"]);
    show(reply.val["cnt"]);
    showToast(trans("playerCapacity_successTips", reply.val["gift"]["bagLimit"]));
  }
};

void reportPurchase(const Reply& bought) {
  if (bought.body["ID"] == squadLimitOfferId) reportDiamondCost(bought.val["cost"], "1");
}
REPORTS({mallBuy.path, reportPurchase});

SCREEN(Capacity, PlayerLimitCtrl, "Assets/MorvaneRes/Game/UI/Scene/PlayerList/PlayerLimitBuy.prefab");

ICON_LABELS({"limitArea", "You have bought all player slots."});

LABELS({"PlayerLimitCtrl", "more player slots"}, {"displayArea", ""}, {"displayArea/showArea", ""});

}  // namespace
}  // namespace club::cardList
