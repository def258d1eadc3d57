// The honour store, where the player spends honour diamonds
#include "core/Format.h"
#include "core/Lang.h"
#include "features/store/Pages.h"
#include "game/account/PlayerInfoModel.h"
#include "game/items/RewardRow.h"
#include "game/pay/Currency.h"
#include "game/pay/Price.h"
#include "game/pay/Purchase.h"
#include "host/Labels.h"
#include "rules/TableConstants.h"
#include "tessel/BaseCtrl.h"
#include "tessel/Popups.h"
#include "tessel/Request.h"
#include "tessel/control/ListView.h"

namespace club::store {
namespace {

constexpr Endpoint vip14Store{"store/vip14Store"};
constexpr Endpoint vip14ShopBuy{"store/vip14ShopBuy", "boxId", "num"};

constexpr const char* leftAligned = "3";  // the engine's number

struct HonourBox {
  Value record;

  int boughtCount() const { return record["buyCount"].toint(); }
  int limit() const { return record["limitAmount"].toint(); }
  bool isLimited() const { return record["limitType"].num() != LimitType::Unlimited; }
  PurchaseOffer offer() const {
    return {.contents = record["contents"],
            .price = record["price"].num(),
            .currency = record["currencyType"].text(),
            .honour = record["honour"].num(),
            .plate = record["plate"].toint(),
            .limitType = record["limitType"].toint(),
            .limit = limit(),
            .boughtCount = boughtCount()};
  }
};

struct BoxRow : View {
  Ui<Node> itemArea{this, "itemArea"};
  Ui<Text> name{this, "mName"}, buyInfo{this, "buyInfo"};
  Ui<PriceTag> honorMoney{this, "honorMoney", "h"}, diamond{this, "diamond"};
  Ui<Image> diamondImg{this, "diamondImg"};
  Ui<PricedButton> buyBtn{this, "buyBtn", *honorMoney};

  void initView(const HonourBox& box) {
    const int remaining = box.limit() - box.boughtCount();
    showRewards(*itemArea, box.record["contents"]);
    name->set(box.record["itemName"]);
    buyInfo->set(box.isLimited() ? trans("honorStore_buy_limit", remaining, box.limit()) : "");
    honorMoney->setCount(formatIntWithUnits(box.record["honour"]));
    diamond->setCount(formatIntWithUnits(box.record["price"]));
    diamond->currency = box.record["currencyType"].text();
    diamondImg->sprite = currencyIcon(diamond->currency);
  }
};

struct HonourStoreView : View {
  Ui<Text> num{this, "num"};
  Ui<VmButton> helpBtn{this, "helpBtn"};
  Ui<ListView<BoxRow, HonourBox>> boxes{this, "scrollView",
                                        ListLayout{.view = {1200, 500}, .cell = {1200, 125}}};

  void showBalance() { num->setCount(balanceOf("h")); }
};

struct HonourStoreCtrl : CtrlOf<HonourStoreView> {
  void init() override {
    view->helpBtn->onClick([] {
      showBox({.title = "instruction",
               .content = "honorStore_help_tip",
               .button1Text = "confirm",
               .textAlignment = leftAligned});
    });
    view->boxes->fill = [this](BoxRow& row, const HonourBox& box) {
      row.buyBtn->onClick([this, box] { run(buy(box)); });
    };
  }
  void refresh() override { view->showBalance(); }
  void onEnterScene() override {
    whileShown.run(show());
    whileShown.on(PayAddDiamond, [this] { view->showBalance(); });
  }
  void onNewDay() override { whileShown.run(show()); }

  Task<> show() {
    const Reply store = co_await vip14Store();
    if (!store.success) co_return;
    std::vector<HonourBox> boxes;
    for (const Value& record : store.val["score"].items()) boxes.push_back({record});
    view->boxes->replace(std::move(boxes));
  }
  Task<> buy(HonourBox box) {
    const Reply reply = co_await purchase(
        box.offer(), [id = box.record["boxId"]](int count) { return vip14ShopBuy(id, count); });
    if (!reply.success) co_return;
    view->showBalance();
    co_await show();
  }
};
SCREEN(HonourStore, HonourStoreCtrl, "Assets/MorvaneRes/Game/UI/Scene/Store/HonorStore.prefab");

LABELS({"HonorStore", ""}, {"HonorStore/diamond", "also costs"}, {"HonorStore/num", "your honour diamonds"});

}  // namespace
}  // namespace club::store
