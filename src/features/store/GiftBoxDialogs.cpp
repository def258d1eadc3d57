// The dialogs that sell gift boxes and the month card
#include "core/Format.h"
#include "core/Tables.h"
#include "features/store/GiftBox.h"
#include "game/Screens.h"
#include "game/account/LevelNotices.h"
#include "game/account/PlayerInfoModel.h"
#include "game/items/RewardRow.h"
#include "game/items/ShowReward.h"
#include "game/pay/Currency.h"
#include "game/pay/Price.h"
#include "game/pay/RealMoney.h"
#include "game/pay/RequireBalance.h"
#include "game/reports/CustomEvent.h"
#include "host/Labels.h"
#include "tessel/BackButton.h"
#include "tessel/BaseCtrl.h"
#include "tessel/Popups.h"
#include "tessel/Request.h"
#include "tessel/control/Timer.h"
#include "tessel/dialog/DialogView.h"

namespace club::store {
namespace {

constexpr Endpoint buyGiftBoxByBlackDiamond{"store/buyGiftBoxByBlackDiamond", "product"};

constexpr const char* dailyGift = "20101";

// ---- Purchases: the account has the contents before these tasks return ----

Task<> payInBlackDiamonds(GiftBoxOffer box, Deferred<Value> goods) {
  const Reply reply = co_await buyGiftBoxByBlackDiamond(box.id());
  if (reply.success)
    report("ConsumeBlackDiamond", "1", box.price(),
           EconomyCategory{.phylum = "store", .classfield = "giftBox", .genus = box.id()});
  goods.give(reply.success ? grantBoughtBox(reply.val) : Value());
}

Deferred<Value> buy(GiftBoxOffer box) {
  if (box.costsRealMoney()) {
    RealMoneyOffer offer;
    offer.id = box.id();
    offer.name = box.name();
    offer.price = box.price();
    offer.displayPrice = box.priceText();
    offer.isGiftBox = true;
    return buyWithRealMoney(offer);
  }
  const Deferred<Value> goods;
  launch(payInBlackDiamonds(box, goods));
  return goods;
}

// ---- The dialogs ----

struct BoxView : DialogView {
  Ui<BackButton> closeBtn{this, "closeBtn"};
  Ui<Text> title{this, "title"};
  Ui<Image> rewardType{this, "rewardType"};
  Ui<Node> content{this, "content"};
  Ui<VmButton> confirmBtn{this, "confirmBtn"};
  Ui<Price> btnTxt{confirmBtn, "btnTxt"};
  Ui<Image> bdkPay{confirmBtn, "bdkPay"};
  Ui<Node> disableBtn{this, "disableBtn"};

  void initView(const GiftBoxOffer& box) {
    title->set(box.name());
    rewardType->sprite = picture(box.record["picIndex"].text());
    btnTxt->set(box.priceText());
    btnTxt->currency = box.currency();
    btnTxt->hasQuestion = box.costsRealMoney() || box.isMonthCard();
    bdkPay->sprite = currencyIcon("bkd");
    bdkPay->show(!box.costsRealMoney());
    allowPurchase(box.canBeBought());
  }
  void allowPurchase(bool isAllowed) {
    confirmBtn->show(isAllowed);
    disableBtn->show(!isAllowed);
  }
};

// `BoxDetail` and `MonthCard` have the same argument.
template <class V>
struct BoxCtrl : CtrlOf<V> {
  GiftBoxOffer box;

  void init() override {
    this->view->confirmBtn->onClick([this] { this->run(clickBuy()); });
  }
  void refresh() override {
    box = BoxDetail.read(this->args);
    this->view->initView(box);
  }
  void onEnterScene() override {
    this->whileShown.on(VIPLevelUp, [this](int level) {
      this->view->close();
      launch([level]() -> Task<> {
        if (co_await ask(VipTip, level)) go(Recharge, "vip", level);
      });
    });
  }

  virtual Task<bool> confirmPurchase() = 0;
  virtual Task<> show(Value goods) = 0;

  Task<> clickBuy() {
    if (!co_await confirmPurchase() || box.isOver()) co_return;
    const Value goods = co_await buy(box);
    if (goods.isAbsent()) co_return;
    box.recordPurchase();
    this->view->allowPurchase(box.canBeBought());
    sendSafely(GiftBoxBought);
    co_await show(goods);
  }
  Task<bool> canPay() {
    co_return box.costsRealMoney() || co_await requireBalance(box.price(), "bkd", "store_bkd_not_enough");
  }
};

struct GiftBoxView : BoxView {
  Ui<Text> residualTime{this, "residualTime"}, desc{this, "desc"}, firstLine{this, "firstLine"},
      secondLine{this, "secondLine"};
  Ui<Node> specialView{this, "specialViewGO"};
  Ui<Image> specialImg{specialView, "specialImg"};
  Ui<Text> specialSuitTxt{specialView, "specialSuitTxt"};

  void initView(const GiftBoxOffer& box) {
    BoxView::initView(box);
    desc->set("-" + box.record["desc"].text() + "-");
    firstLine->set(box.record["desc1"]);
    secondLine->set(box.record["desc2"]);
    residualTime->show(!box.endsAt().isAbsent());
    showRewards(*content, box.contents(), {.box = {.showsName = true}});
    specialView->show(!box.kits().empty());
    specialImg->sprite = picture(tables()["SetSpecial"][box.kits()]["picIndex"].text());
    specialSuitTxt->set(trans(box.kits() == "Tavelor" ? "store_special_tip_1" : "store_special_tip"));
  }
};

struct GiftBoxCtrl : BoxCtrl<GiftBoxView> {
  GiftBoxCtrl() { dialogStatus.closesOnOutsideTouch = false; }

  void onEnterScene() override {
    BoxCtrl::onEnterScene();
    if (box.endsAt().isAbsent()) return;
    whileShown.run(countDown(box.endsAt(), [this](double secondsLeft) {
      view->residualTime->set(trans("store_time_tip") + formatTimeWithDays(secondsLeft));
      if (secondsLeft <= 0) view->allowPurchase(false);
    }));
  }
  Task<bool> confirmPurchase() override {
    co_return co_await canPay() &&
        (box.costsRealMoney() || co_await confirmExpenseAgainIfRequired("tips", "comfirm_tips"));
  }
  Task<> show(Value goods) override {
    if (box.kits().empty()) {
      showReward(goods, {.isGranted = true});
      co_return;
    }
    const bool isTavelor = box.kits() == "Tavelor";
    if (!co_await askToConfirm("buy_item_success", isTavelor ? "buy_tavelor_success" : "buy_brennor_success"))
      co_return;
    go(Settings);
    view->close();
  }
};
SCREEN(BoxDetail, GiftBoxCtrl, "Assets/MorvaneRes/Game/UI/Scene/Store/GiftBoxPopBoard.prefab");

struct MonthCardView : BoxView {
  Ui<Text> descTxt{this, "descTxt"}, oldPriceTxt{this, "oldPriceTxt"};
  Ui<Price> currPriceTxt{this, "currPriceTxt"};

  void initView(const GiftBoxOffer& box) {
    BoxView::initView(box);
    descTxt->set(box.record["desc1"]);
    oldPriceTxt->set(box.oldPriceText());
    currPriceTxt->set(box.priceText());
    currPriceTxt->currency = box.currency();
    content->clearChildren();
    for (const Value& gift : GameItem::owned("item", dailyGift).getItemContent())
      appendRewards(*content, gift["contents"]);
  }
};

struct MonthCardCtrl : BoxCtrl<MonthCardView> {
  Task<bool> confirmPurchase() override {
    if (!co_await askToConfirm("guild_homeTipTitle2", trans("untranslated_2737", box.price())))
      co_return false;
    // Real money can't buy the month card yet.
    if (box.costsRealMoney()) showToast("functionNotOpen");
    co_return !box.costsRealMoney() && co_await canPay();
  }
  Task<> show(Value) override {
    showToast("buy_item_success");
    co_return;
  }
};
SCREEN(MonthCard, MonthCardCtrl, "Assets/MorvaneRes/Game/UI/Scene/Store/SupremeMonthCardBoard.prefab");

LABELS({"GiftBoxPopBoard", "gift box"}, {"GiftBoxPopBoard/confirmBtn", "buy"},
       {"GiftBoxPopBoard/content", "contents"}, {"SupremeMonthCardBoard/content", "contents"},
       {"SupremeMonthCardBoard", "month card"}, {"SupremeMonthCardBoard/confirmBtn", "buy"},
       {"SupremeMonthCardBoard/currPriceTxt", "now #"});

ICON_LABELS({"disableBtn", "(sold out)"});

}  // namespace
}  // namespace club::store
