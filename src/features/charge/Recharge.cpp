// Sells diamonds for real money, and shows the VIP levels with their privileges.
#include <algorithm>
#include <string>
#include <vector>

#include "core/Lang.h"
#include "core/Tables.h"
#include "features/charge/Product.h"
#include "game/Screens.h"
#include "game/account/PlayerInfoModel.h"
#include "game/account/Records.h"
#include "game/items/RewardRow.h"
#include "game/pay/HotMark.h"
#include "game/pay/Price.h"
#include "game/pay/Purchase.h"
#include "game/reports/CustomEvent.h"
#include "host/Labels.h"
#include "host/NativeEvents.h"
#include "tessel/BackButton.h"
#include "tessel/BaseCtrl.h"
#include "tessel/Popups.h"
#include "tessel/ReplyListeners.h"
#include "tessel/Request.h"
#include "tessel/control/ListView.h"
#include "tessel/dialog/DialogView.h"

namespace club::charge {
namespace {

constexpr Endpoint storeChargeList{"store/chargelist"};
constexpr Endpoint buyVIPBag{"store/vipbag", "ID"};

constexpr const char* pictureFolder = "Assets/MorvaneRes/Game/UI/Scene/Charge/";

// ---- Data from the server ----

int highestLevel() { return static_cast<int>(tables()["VIP"].size()) - 1; }

struct Vip {
  int level = 0;
  double paidDiamonds = 0;
  Value boughtBags = Value::record();

  explicit Vip(const Value& info = {})
      : level(info["vip"]["lvl"].toint()), paidDiamonds(info["vip"]["d"].num()) {
    for (const auto& [bagLevel, isBought] : info["vipBag"]["bag"].entries())
      boughtBags.set(bagLevel.text(), isBought);
  }
  bool hasBag(int bagLevel) const { return boughtBags[std::to_string(bagLevel)].isTruthy(); }
  void addBag(int bagLevel) const { boughtBags.set(std::to_string(bagLevel), true); }
};

std::vector<Product> productsIn(const Value& list) {
  const Value deviceProducts = natevt().trig(native::GetProducts);
  std::vector<Product> products;
  for (const Value& record : toList(list).items()) {
    const Value deviceProduct = deviceProducts[record["ID"]];
    if (deviceProduct.has("itemName")) record.set("productName", deviceProduct["itemName"]);
    if (deviceProduct.has("price")) record.set("fee", deviceProduct["price"]);
    record.set("priceTag", deviceProduct["priceTag"]);
    products.push_back({record});
  }
  std::ranges::stable_sort(products, {}, [](const Product& each) { return each.record["order"].num(); });
  return products;
}

// ---- Views ----

struct ProductRow : View {
  Ui<Text> title{this, "title"};
  Ui<AskedPrice> price{this, "price", ""};
  Ui<Image> icon{this, "icon"};
  Ui<HotMark> hot{this, "hot"};
  Ui<Node> descBoard{this, "descBoard"};
  Ui<Text> descText{descBoard, "descText"};
  Ui<PricedButton> btnArea{this, "btnArea", *price};

  void initView(const Product& product) {
    title->set(product.name());
    price->set(product.priceText());
    icon->sprite = pictureFolder + ("Image/" + product.picture().text()) + ".png";
    hot->initView(product.record, product.hasFirstPurchaseBonus());
    if (!Edition().marksProducts) hot->hide();
    descBoard->show(!product.description().empty());
    descText->set(product.description());
  }
};

struct VipPage : View {
  Ui<Text> vipLevel{this, "vipLevel1"}, privilege{this, "privilege"};
  Ui<Price> price{this, "price"};
  Ui<Node> packContent{this, "packContent"}, bought{this, "bought"};
  Ui<PricedButton> buyBtn{this, "buyBtn", *price};

  void initView(int level) {
    const Value bag = tables()["VIPBag"][std::to_string(level)];
    vipLevel->set("VIP" + std::to_string(level));
    privilege->set(tables()["VIP"][level]["desc"]);
    price->setCount(bag["cost"], "X ");
    showRewards(*packContent, bag["contents"]);
  }
  void showBought(bool isBought) {
    buyBtn->show(!isBought);
    price->show(!isBought);
    bought->show(isBought);
  }
};

struct RechargeView : DialogView {
  Ui<BackButton> closeBtn{this, "closeBtn"};
  Ui<Text> title{this, "title"};
  Ui<TerminalLabel> trialNotice{this, "You need no real money: the trial gives a new club ¥ 5 a day."};
  Ui<VmButton> switchBtn{this, "switchBtn"};
  Ui<Text> switchBtnText{switchBtn, "switchBtnText"};

  Ui<Text> vipLevelText{this, "vipLevelText"}, vipNextLevelText{this, "vipNextLevelText"},
      vipDescText{this, "vipDescText"}, progressText{this, "progressText"};
  Ui<Image> progress{this, "progressSlider"};

  Ui<ListView<ProductRow, Product>> products{this, "chargeContent",
                                             ListLayout{.view = {900, 420}, .cell = {900, 105}}};
  Ui<Node> vipContent{this, "vipContent"};
  Ui<ListView<VipPage, int>> vipPages{
      vipContent, "vipPages",
      ListLayout{.view = {900, 420}, .cell = {900, 420}, .isHorizontal = true, .snapsToCells = true}};
  Ui<VmButton> vipPrevBtn{vipContent, "vipPrevBtn"}, vipNextBtn{vipContent, "vipNextBtn"};

  void showTop(const Vip& vip) {
    const bool isHighest = vip.level >= highestLevel();
    const int next = std::min(vip.level + 1, highestLevel());
    const double goal = tables()["VIP"][next]["cumDiamond"].num();
    vipLevelText->set("VIP\n" + std::to_string(vip.level));
    vipNextLevelText->set(isHighest ? "VIP" : "VIP" + std::to_string(next));
    vipDescText->set(isHighest ? trans("charge_info_2") : trans("charge_info_1", goal - vip.paidDiamonds));
    progressText->set(Value(vip.paidDiamonds).text() + " / " + Value(goal).text());
    progress->fill = std::min(1.0, vip.paidDiamonds / goal);
  }
  void showPage(bool isVipPage) {
    title->set(isVipPage ? "VIP" : trans("charge"));
    switchBtnText->set(isVipPage ? trans("charge") : "VIP");
    products->show(!isVipPage);
    trialNotice->show(!isVipPage && Edition().isTrial);
    vipContent->show(isVipPage);
  }
  void showArrows(size_t page) {
    vipPrevBtn->show(page > 0);
    vipNextBtn->show(page + 1 < vipPages->count());
  }
};

// ---- Behaviour ----

constexpr Event<Value> VipInfoReceived{"Charge_VipInfoReceived"};

LISTEN_TO_REPLIES([](ReplyListeners& on) {
  on.reply[vipInfo.path].push_back([](const Reply& info) {
    const Vip vip(info.val);
    PlayerInfoModel().setVipLevel(vip.level);
    PlayerInfoModel().setVipSpending(vip.paidDiamonds);
    sendSafely(VipInfoReceived, info.val);
  });
});

struct RechargeCtrl : CtrlOf<RechargeView> {
  bool isVipPage = false;
  Vip vip;

  RechargeCtrl() { dialogStatus.closesOnOutsideTouch = false; }

  void init() override {
    view->showPage(isVipPage);
    view->switchBtn->onClick([this] { whileShown.run(isVipPage ? showProducts(false) : showLevels(0)); });
    view->products->fill = [this](ProductRow& row, const Product& product) {
      row.btnArea->onClick([this, product] { run(buyProduct(product)); });
    };
    view->vipPages->fill = [this](VipPage& page, int level) {
      page.showBought(vip.hasBag(level));
      page.buyBtn->onClick([this, level] { run(buyBag(level)); });
    };
    view->vipPages->onItemIndexChanged = [this](size_t page) { view->showArrows(page); };
    view->vipPrevBtn->onClick([this] { view->vipPages->scrollToPreviousGroup(); });
    view->vipNextBtn->onClick([this] { view->vipPages->scrollToNextGroup(); });
  }
  void onEnterScene() override {
    const auto [page, level, atEnd] = Recharge.read(args);
    const Value saved = savedStateOr({{"vip", page == "vip"}, {"level", level}, {"atEnd", atEnd}});
    whileShown.run(saved["vip"].isTruthy() ? showLevels(saved["level"].toint())
                                           : showProducts(saved["atEnd"].isTruthy()));
    whileShown.on(VipInfoReceived, [this](const Value& info) {
      vip = Vip(info);
      view->showTop(vip);
    });
    whileShown.on(VIPLevelUpInVIPPage, [this](int newLevel) { run(announceLevel(newLevel)); });
  }
  Value stateToSave() override {
    return {{"vip", isVipPage}, {"level", view->vipPages->getStartVisibleItemIndex() + 1}};
  }

  Task<> showProducts(bool atEnd) {
    if (!(co_await vipInfo()).success) co_return;
    const Reply offers = co_await storeChargeList();
    if (!offers.success) co_return;
    isVipPage = false;
    view->showPage(isVipPage);
    const int scrollPosition = atEnd ? 0 : 1;
    view->products->refresh(productsIn(offers.val["list"]), scrollPosition);
  }

  // Level 0 means the player's own level.
  Task<> showLevels(int level) {
    if (!(co_await vipInfo()).success) co_return;
    isVipPage = true;
    view->showPage(isVipPage);
    std::vector<int> levels;
    for (int each = 1; each <= highestLevel(); ++each) levels.push_back(each);
    view->vipPages->refresh(levels);
    const int page = std::clamp(level > 0 ? level : vip.level, 1, highestLevel()) - 1;
    view->vipPages->scrollToCellImmediate(static_cast<size_t>(page));
    view->showArrows(static_cast<size_t>(page));
  }

  Task<> buyProduct(Product product) {
    const Value delivery = co_await buyWithRealMoney(product.offer());
    if (delivery.isAbsent()) co_return;
    if (!hasAppStore()) showToast("buy_item_success");
    product.markFirstPurchaseBonusAsUsed();
    view->products->refillAll();
  }

  Task<> buyBag(int level) {
    const Reply bought = co_await buy(buyVIPBag(level));
    if (!bought.success) co_return;
    vip.addBag(level);
    view->vipPages->refillAll();
  }

  Task<> announceLevel(int level) {
    if (co_await ask(VipTip, level)) whileShown.run(showLevels(level));
  }
};

REPORTS({buyVIPBag.path, [](const Reply& bought) {
           const std::string level = "vip" + bought.body["ID"].text();
           reportDiamondCost(bought.val["cost"], "2", {.phylum = "vipStore", .classfield = level});
         }});

SCREEN(Recharge, RechargeCtrl, "Assets/MorvaneRes/Game/UI/Scene/Charge/ChargeAndVIP.prefab");

LABELS({"ChargeAndVIP", "top up"}, {"ChargeAndVIP/vipNextLevelText", hiddenLabel},
       {"chargeContent", "diamonds"}, {"vipContent", ""}, {"vipPages/buyBtn", "buy the gift pack"},
       {"vipPages/price", "gift pack for #"}, {"vipNextBtn", hiddenLabel}, {"vipPages", "privileges"},
       {"vipPrevBtn", hiddenLabel}, {"ChargeAndVIP/progressText", ""});

ICON_LABELS({"vipPages/bought", "(yours)"});

}  // namespace
}  // namespace club::charge
