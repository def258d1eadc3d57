// The duel store, which sells mystery boxes and a changing selection of items
#include <algorithm>

#include "core/Format.h"
#include "core/Lang.h"
#include "core/Tables.h"
#include "features/peak/Peak.h"
#include "game/account/PlayerInfoModel.h"
#include "game/items/RewardRow.h"
#include "game/pay/Currency.h"
#include "game/pay/Price.h"
#include "game/pay/Purchase.h"
#include "host/ClarifiedText.h"
#include "host/Labels.h"
#include "rules/Prices.h"
#include "tessel/BaseCtrl.h"
#include "tessel/Poll.h"
#include "tessel/Popups.h"
#include "tessel/control/Timer.h"
#include "tessel/control/refill.h"
#include "tessel/dialog/DialogView.h"

namespace club::peak {
namespace {

constexpr const char *diamonds = "d", *points = "pp";  // names in requests
constexpr int noRefreshLeft = -1;

// ---- Goods ----

struct Box {
  Value purchases;  // boxes bought: {d: {buyCount}, pp: {buyCount, maxBuyCount}}
  Value row = tables()["PeakMysteryBox"]["1"];

  int maxPurchases() const { return row["times_d"].toint(); }
  int purchasesLeft() const { return std::max(0, maxPurchases() - purchases[diamonds]["buyCount"].toint()); }
  double price() const { return priceAfterPurchases(purchases[diamonds]["buyCount"].num(), row["price_d"]); }
  int maxExchanges() const { return purchases[points]["maxBuyCount"].toint(); }
  int exchangesLeft() const { return std::max(0, maxExchanges() - purchases[points]["buyCount"].toint()); }
  double pointPrice() const { return row["price_pp"].num(); }
  // If the points don't pay for a single box, returns all boxes, so that the server refuses and says why.
  int boxesForPoints() const {
    const int payable = static_cast<int>(balanceOf(points) / std::max(1.0, pointPrice()));
    return payable > 0 ? std::min(payable, exchangesLeft()) : exchangesLeft();
  }
};

struct DuelStoreItem {
  Value record;
  Value row = tables()["PeakStore"][record["ID"].text()];

  int maxPurchases() const { return row["timesLimit"].toint(); }
  int purchaseCount() const { return record["buyCount"].toint(); }
};

void showPurchasesLeft(ClarifiedText& text, int left, int max) {
  text.set(trans("giftbox_limit", left, max), std::to_string(left) + "/" + std::to_string(max));
}

struct DuelStoreCard : View {
  Ui<Node> goods{this, "goods"};
  Ui<Text> name{this, "name"};
  Ui<ClarifiedText> limit{this, "limit"};
  Ui<PriceTag> price{this, "price", "pp"};
  Ui<PricedButton> btnBuy{this, "btnBuy", *price};

  void initView(const DuelStoreItem& offer) {
    showRewards(*goods, offer.row["contents"]);
    name->set(offer.row["name"]);
    showPurchasesLeft(*limit, std::max(0, offer.maxPurchases() - offer.purchaseCount()),
                      offer.maxPurchases());
    price->setCount(offer.row["price"]);
  }
};

// ---- New offers ----

constexpr Dialog<Value(Value price, int refreshesLeft, int maxRefreshes)> Renewal{
    "ui/controllers/peak/PeakShopRefreshDialogCtrl"};

struct RenewalView : DialogView {
  Ui<BackButton> closeBtn{this, "closeBtn"};
  Ui<Price> price{this, "price"};
  Ui<Text> left{this, "left"};
  Ui<PricedButton> refreshBtn{this, "refreshBtn", *price};
};

struct RenewalCtrl : CtrlOf<RenewalView> {
  void init() override {
    view->refreshBtn->onClick([this] { run(renew()); });
  }
  void refresh() override {
    const auto [price, refreshesLeft, maxRefreshes] = Renewal.read(args);
    view->price->setCount(price);
    view->left->set(std::to_string(refreshesLeft) + "/" + std::to_string(maxRefreshes));
  }
  Task<> renew() {
    const Reply renewed = co_await buy(peakShopRefresh());
    if (renewed.success) close(renewed.val);
  }
};
SCREEN(Renewal, RenewalCtrl, "Assets/MorvaneRes/Game/UI/Scene/Peak/PeakShopRefreshDialog.prefab");

// ---- The store ----

struct StoreView : DialogView {
  Ui<BackButton> closeBtn{this, "closeBtn"};
  Ui<Text> peakDiamond{this, "peakDiamond"}, renewsIn{this, "renewsIn"};
  Ui<Text> boxName{this, "boxName"}, exchanges{this, "exchanges"};
  Ui<ClarifiedText> boxesLeft{this, "boxesLeft"};
  Ui<Node> boxContent{this, "boxContent"}, offers{this, "offers"};
  Ui<VmButton> buyBtn{this, "dPurchaseBtn"}, exchangeBtn{this, "pdPurchaseBtn"},
      refreshBtn{this, "refreshBtn"};
  Ui<PriceTag> boxPrice{buyBtn, "boxPrice"};
  Ui<Price> exchangePrice{exchangeBtn, "exchangePrice", "pp"};
  Ui<Text> exchangeTotal{exchangeBtn, "exchangeTotal"};
  Ui<TerminalLabel> noExchanges{exchangeBtn, "(raise your score in the Final Duel first)"};

  void showBox(const Box& box) {
    boxName->set(box.row["name"]);
    exchanges->set(trans("peak_store_recv_tip", box.exchangesLeft(), box.maxExchanges()));
    showPurchasesLeft(*boxesLeft, box.purchasesLeft(), box.maxPurchases());
    exchangePrice->setCount(box.row["price_pp"]);
    noExchanges->show(box.maxExchanges() == 0);
    boxPrice->setCount(box.price());
    boxContent->clearChildren();
    const GameItem item = GameItem::offered("item", box.row["contents"]["item"][0]);
    for (const Value& content : item.getItemContent()) appendRewards(*boxContent, content["contents"]);
  }
  void showPoints(const Box& box) {
    const int count = box.boxesForPoints();
    peakDiamond->set(balanceOf(points));
    exchangeTotal->set(count > 1 ? trans("peak_store_exchange_total", count, count * box.pointPrice()) : "");
  }
};

struct StoreCtrl : CtrlOf<StoreView> {
  Value shop{{"renewsAt", endTimeAfter(minRetryDelay)}};  // for another try if the first request fails
  bool hasPrices = false;
  PollDelay pause{minRetryDelay};
  TaskHandle renewal;

  StoreCtrl() { opensIfRequestFails = true; }
  Task<> requestData() override { take(co_await peakShop()); }
  void init() override {
    for (const auto& [button, action] : {std::pair{&*view->buyBtn, &StoreCtrl::buyBox},
                                         {&*view->exchangeBtn, &StoreCtrl::exchangeBoxes},
                                         {&*view->refreshBtn, &StoreCtrl::renew}})
      button->onClick([this, action] { run(hasPrices ? (this->*action)() : reload()); });
  }
  void refresh() override {
    view->showPoints(box());
    show();
  }
  void onEnterScene() override {
    whileShown.on(PlayerInfo, [this] { view->showPoints(box()); });
  }
  void onNewDay() override { whileShown.run(reload()); }

  Box box() const { return {shop["mysteryBox"]}; }
  void take(const Reply& reply) {
    if (reply.success) {
      shop = reply.val;
      hasPrices = true;
    }
    const double retryDelay = pause.nextAfter(reply),
                 secondsLeft = reply.success ? shop["nextAutoRefreshTime"].num() : 0;
    shop.set("renewsAt", endTimeAfter(std::max(secondsLeft, retryDelay)));
  }
  Task<> reload() {
    take(co_await peakShop().asQuery());
    show();
  }
  void show() {
    if (hasPrices) {
      view->showBox(box());
      view->showPoints(box());
      showOffers();
    }
    renewal = whileShown.run(followRenewal());
  }
  void showOffers() {
    std::vector<DuelStoreItem> offers;
    for (const Value& record : shop["normalItems"].items()) offers.push_back({record});
    refill<DuelStoreCard>(*view->offers, offers, [this](DuelStoreCard& card, const DuelStoreItem& offer) {
      card.initView(offer);
      card.btnBuy->onClick([this, offer] { run(buyOffer(offer)); });
    });
  }
  Task<> followRenewal() {
    co_await countDown(shop["renewsAt"],
                       [this](double secondsLeft) { view->renewsIn->set(formatTimeWithDays(secondsLeft)); });
    whileShown.run(reload());
  }

  // ---- Buying ----

  Task<> buyOffer(DuelStoreItem offer) {
    if (offer.purchaseCount() >= offer.maxPurchases()) {
      showToast("peak_bought_time_none");
      co_return;
    }
    const PurchaseOffer sale{.contents = offer.row["contents"],
                             .price = offer.row["price"].num(),
                             .currency = points,
                             .limitType = LimitType::LimitedInTotal,
                             .limit = offer.maxPurchases(),
                             .boughtCount = offer.purchaseCount()};
    const Reply reply = co_await purchase(
        sale, [id = offer.record["ID"]](int count) { return peakExchangeNormalItem(id, count); });
    if (!reply.success) co_return;
    take(co_await peakShop());
    show();
  }

  Task<> buyBox() {
    const Box currentBox = box();
    if (currentBox.purchasesLeft() == 0) {
      showToast("can_buy_is_full");
      co_return;
    }
    const PurchaseOffer sale{.contents = currentBox.row["contents"],
                             .price = currentBox.price(),
                             .limitType = LimitType::LimitedInTotal,
                             .limit = currentBox.maxPurchases(),
                             .boughtCount = currentBox.maxPurchases() - currentBox.purchasesLeft()};
    const Reply reply =
        co_await purchase(sale, [](int count) { return peakExchangeMysteryBox(diamonds, count); });
    if (!reply.success) co_return;
    hasPrices = false;  // the next box may have another price
    take(co_await peakShop());
    show();
  }

  Task<> exchangeBoxes() {
    const Box currentBox = box();
    if (currentBox.exchangesLeft() == 0) {
      showToast(currentBox.maxExchanges() == 0 ? "peak_max_bought_time_none" : "peak_not_recv_gift");
      co_return;
    }
    const Reply reply = co_await buy(peakExchangeMysteryBox(points, currentBox.boxesForPoints()));
    if (reply.success) whileShown.run(reload());
  }

  Task<> renew() {
    if (shop["refreshPrice"].num() == noRefreshLeft) {
      showToast("peak_refresh_no_time");
      co_return;
    }
    const int maxRefreshes = shop["maxRefreshTimes"].toint();
    const Value renewed = co_await ask(Renewal, shop["refreshPrice"],
                                       maxRefreshes - shop["refreshTimes"].toint(), maxRefreshes);
    if (renewed.isAbsent()) co_return;
    shop.set("normalItems", renewed["refreshData"]);
    for (const char* field : {"refreshPrice", "refreshTimes"}) shop.set(field, renewed[field]);
    showOffers();
  }
};
SCREEN(Store, StoreCtrl, "Assets/MorvaneRes/Game/UI/Scene/Peak/PeakStore.prefab");

LABELS({"PeakShopRefreshDialog", "refresh offers"}, {"dPurchaseBtn", "buy a box"},
       {"pdPurchaseBtn", "get a box"}, {"PeakShopRefreshDialog/left", "refreshes left"},
       {"PeakStore/refreshBtn", "refresh offers"}, {"PeakStore", "duel store"},
       {"PeakShopRefreshDialog/refreshBtn", "refresh"}, {"peakDiamond", "peak points"},
       {"PeakStore/limit", "left"}, {"renewsIn", "new offers in"}, {"boxesLeft", "boxes for diamonds left"},
       {"PeakStore/boxContent", "possible contents"});

}  // namespace
}  // namespace club::peak
