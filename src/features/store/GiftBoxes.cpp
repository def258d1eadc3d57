// Gift boxes, for real money or black diamonds: the page with what is on offer, and a dialog for each. One of
// them is a card that brings a gift every day.
#include <algorithm>

#include "core/Format.h"
#include "core/Lang.h"
#include "core/Tables.h"
#include "features/store/Mall.h"
#include "game/Screens.h"
#include "game/account/LevelNotices.h"
#include "game/account/PlayerInfoModel.h"
#include "game/goods/RewardRow.h"
#include "game/goods/ShowReward.h"
#include "game/pay/Affordable.h"
#include "game/pay/RealMoney.h"
#include "game/reports/CustomEvent.h"
#include "tessel/BackButton.h"
#include "tessel/BaseCtrl.h"
#include "tessel/Popups.h"
#include "tessel/control/ListView.h"
#include "tessel/control/Timer.h"
#include "tessel/dialog/DialogView.h"
#include "tessel/requests/Store.h"

namespace club::store {
namespace {

constexpr const char* starter = "com.pellory.manager.item_starter";  // for the first purchase
constexpr const char* monthCard = "m900_1";                          // a picture
constexpr const char* dailyGift = "20101";                           // what the month card brings

constexpr Dialog<void(Value box)> BoxDetail{"ui/controllers/store/GiftBoxItemPopCtrl"};
constexpr Dialog<void(Value box)> MonthCard{"ui/controllers/store/SupremeMonthCardCtrl"};
inline constexpr Event<> Bought{"BuyStoreItem"};

// ---- The server's record ----

struct BoxOffer {
  Value record;

  Value id() const { return record["ID"]; }
  std::string name() const { return record["name"].text(); }
  double price() const { return record["fee"].num(); }
  bool isForMoney() const { return record["type"].num() == 1; }
  bool isMonthCard() const { return record["picIndex"] == monthCard; }
  Value contents() const { return record["contents"]; }
  std::string kits() const { return record["setSpecial"].text(); }  // of which club; "" for none
  Value ends() const { return record["ends"]; }
  bool canBeBought() const {
    const bool isLimited = record["limitType"].num() > 0 && record.has("timesLimit");
    return !isLimited || record["buyCounter"].num() < record["timesLimit"].num();
  }
  void countPurchase() const { record.set("buyCounter", record["buyCounter"].num() + 1); }

  std::string priceText() const { return (isForMoney() ? "¥" : "") + record["fee"].text(); }
  std::string oldPriceText() const {
    return trans("discountStore_originPrice") + (isForMoney() ? ": ¥" : ": ") + record["fakeFee"].text();
  }
};

// Those that can be bought come first. One whose time is over isn't shown.
std::vector<BoxOffer> boxesIn(const Value& list) {
  std::vector<BoxOffer> boxes;
  for (const Value& record : list.items()) {
    const Value left = record["lastTime"];
    if (!left.absent() && left.num() <= 0) continue;
    record.set("ends", endOf(left));
    boxes.push_back({record});
  }
  std::ranges::stable_sort(boxes, {}, [](const BoxOffer& box) {
    return std::pair(!box.canBeBought(), box.record["order"].num());
  });
  return boxes;
}

std::string picture(const std::string& name) {
  return "Assets/MorvaneRes/Game/UI/Scene/Store/Images/" + name + ".png";
}

// ---- Buying one: by then the account has what lay in it ----

Task<> payInBlackDiamonds(BoxOffer box, Answer<Value> goods) {
  const Reply bought = co_await req::buyGiftBoxByBlackDiamond(box.id());
  goods.give(bought.success ? openBought(bought.val) : Value());
}

Answer<Value> buy(BoxOffer box) {
  if (box.isForMoney()) {
    Offer offer;
    offer.id = box.id(), offer.name = box.name(), offer.price = box.price(), offer.isGiftBox = true;
    return offerForMoney(offer);
  }
  const Answer<Value> goods;
  launch(payInBlackDiamonds(box, goods));
  return goods;
}

REPORTS({req::buyGiftBoxByBlackDiamond.path, [](const Reply& bought) {
           const double spent = PlayerInfoModel().getBlackDiamond() - bought.val["bkd"].num();
           report(
               "ConsumeBlackDiamond", "1", spent,
               EconomyCategory{.phylum = "store", .classfield = "giftBox", .genus = bought.body["product"]});
         }});

// ---- The dialogs ----

struct BoxView : DialogView {
  Ui<BackButton> closeBtn{this, "closeBtn"};
  Ui<Text> title{this, "title"};
  Ui<Image> rewardType{this, "rewardType"};
  Ui<Node> content{this, "content"};
  Ui<VmButton> confirmBtn{this, "confirmBtn"};
  Ui<Text> btnTxt{confirmBtn, "btnTxt"};
  Ui<Node> bdkPay{confirmBtn, "bdkPay"};    // the price is in black diamonds
  Ui<Node> disableBtn{this, "disableBtn"};  // in its place once he has bought as many as he can

  void initView(const BoxOffer& box) {
    title->set(box.name());
    rewardType->sprite = picture(box.record["picIndex"].text());
    btnTxt->set(box.priceText());
    bdkPay->show(!box.isForMoney());
    allow(box.canBeBought());
  }
  void allow(bool on) {
    confirmBtn->show(on);
    disableBtn->show(!on);
  }
};

template <class V>
struct BoxCtrl : CtrlOf<V> {
  BoxOffer box;

  void init() override {
    this->view->confirmBtn->onClick([this] { this->run(clickBuy()); });
  }
  void refresh() override {
    box = {this->args[0]};
    this->view->initView(box);
  }
  // He hears of a new VIP level when he has seen what lay in the box.
  void onEnterScene() override {
    this->shown.on(VIPLevelUp, [this](int level) {
      this->view->close();
      launch([level]() -> Task<> {
        if (co_await ask(VipTip, level)) go(Recharge, "vip", level);
      });
    });
  }

  virtual Task<bool> isSure() = 0;
  virtual Task<> show(Value goods) = 0;

  Task<> clickBuy() {
    if (!co_await isSure()) co_return;
    const Value goods = co_await buy(box);
    if (goods.absent()) co_return;
    box.countPurchase();
    this->view->allow(box.canBeBought());
    announce(Bought);
    co_await show(goods);
  }
  Task<bool> canPay() {
    co_return box.isForMoney() || co_await affordable(box.price(), "bkd", "store_bkd_not_enough");
  }
};

// A club's kits and home page are a box, too.
struct GiftBoxView : BoxView {
  Ui<Text> residualTime{this, "residualTime"}, desc{this, "desc"}, firstLine{this, "firstLine"},
      secondLine{this, "secondLine"};
  Ui<Node> specialView{this, "specialViewGO"};
  Ui<Image> specialImg{specialView, "specialImg"};
  Ui<Text> specialSuitTxt{specialView, "specialSuitTxt"};

  void initView(const BoxOffer& box) {
    BoxView::initView(box);
    desc->set("-" + box.record["desc"].text() + "-");
    firstLine->set(box.record["desc1"]);
    secondLine->set(box.record["desc2"]);
    residualTime->show(!box.ends().absent());
    showRewards(*content, box.contents(), {.box = {.name = true}});
    specialView->show(!box.kits().empty());
    specialImg->sprite = picture(tables()["SetSpecial"][box.kits()]["picIndex"].text());
    specialSuitTxt->set(trans(box.kits() == "Tavelor" ? "store_special_tip_1" : "store_special_tip"));
  }
};

struct GiftBoxCtrl : BoxCtrl<GiftBoxView> {
  GiftBoxCtrl() { dialogStatus.touchClose = false; }

  void onEnterScene() override {
    BoxCtrl::onEnterScene();
    if (box.ends().absent()) return;
    shown.run(countDown(box.ends(), [this](double left) {
      view->residualTime->set(trans("store_time_tip") + convertSecondToTime(left));
    }));
  }
  Task<bool> isSure() override {
    co_return co_await canPay() && (box.isForMoney() || co_await confirmedAgain("tips", "comfirm_tips"));
  }
  Task<> show(Value goods) override {
    if (box.kits().empty()) {
      showReward(goods, {.granted = true});
      co_return;
    }
    const bool isTavelor = box.kits() == "Tavelor";
    if (!co_await confirmed("buy_item_success", isTavelor ? "buy_tavelor_success" : "buy_brennor_success"))
      co_return;
    go(Settings);  // where he can put them on
    view->close();
  }
};
SCREEN(BoxDetail, GiftBoxCtrl, "Assets/MorvaneRes/Game/UI/Scene/Store/GiftBoxPopBoard.prefab");

struct MonthCardView : BoxView {
  Ui<Text> descTxt{this, "descTxt"}, oldPriceTxt{this, "oldPriceTxt"}, currPriceTxt{this, "currPriceTxt"};

  void initView(const BoxOffer& box) {
    BoxView::initView(box);
    descTxt->set(box.record["desc1"]);
    oldPriceTxt->set(box.oldPriceText());
    currPriceTxt->set(box.priceText());
    content->clearChildren();
    for (const Value& gift : Good::owned("item", dailyGift).getItemContent())
      addRewards(*content, gift["contents"]);
  }
};

struct MonthCardCtrl : BoxCtrl<MonthCardView> {
  Task<bool> isSure() override {
    if (!co_await confirmed("guild_homeTipTitle2", trans("untranslated_2737", box.price()))) co_return false;
    if (box.isForMoney()) showToast("functionNotOpen");
    co_return !box.isForMoney() && co_await canPay();
  }
  Task<> show(Value) override {
    showToast("buy_item_success");
    co_return;
  }
};
SCREEN(MonthCard, MonthCardCtrl, "Assets/MorvaneRes/Game/UI/Scene/Store/SupremeMonthCardBoard.prefab");

// ---- The page ----

struct Board {
  const char *background, *title, *idle;
};
constexpr Board boards[] = {{"BG_Golden", "goldenTitle", "GiftBoxItemIdleGoldAnimation"},
                            {"BG_Blue", "blueTitle", "GiftBoxItemIdleBlueAnimation"},
                            {"BG_Brennor", "brennorTitle", "GiftBoxItemIdleBlueAnimation"},
                            {"BG_Tavelor", "tavelorTitle", ""},
                            {"BG_SupreCard", "supremeCardTitle", ""}};
constexpr Color soldOut{0, 1, 1, 1};

struct BoxTile : VmButton {
  Ui<Animator> animator{this, "animator",
                        Clips{{"GiftBoxItemLightAnimation", 1},
                              {.state = "GiftBoxItemIdleGoldAnimation", .length = 1, .loops = true},
                              {.state = "GiftBoxItemIdleBlueAnimation", .length = 1, .loops = true}}};
  Ui<Image> bgImg{this, "bgImg"}, rewardType{this, "rewardType"};
  Ui<Text> title{this, "title"}, desc0Txt{this, "desc0Txt"}, oldPrice{this, "oldPrice"}, price{this, "price"};
  Ui<Node> bdkPay{this, "bdkPay"};
  Ui<Node> timeLimit{this, "timeLimit"}, recommend{this, "recommend"}, purchased{this, "purchased"};

  void initView(const BoxOffer& box) {
    const bool canBeBought = box.canBeBought();
    const int flag = box.record["flag"].toint();
    title->set(box.name());
    desc0Txt->set(box.record["desc0"]);
    rewardType->sprite = box.isMonthCard() ? "Assets/MorvaneRes/Game/UI/Scene/Charge/Image/MonthCardBig.png"
                                           : picture(box.record["picIndex"].text());
    oldPrice->set(box.oldPriceText());
    price->set(box.priceText());
    bdkPay->show(!box.isForMoney());
    timeLimit->show(canBeBought && flag == 1);
    recommend->show(canBeBought && flag == 2);
    purchased->show(!canBeBought);
    bgImg->color = canBeBought ? Color{} : soldOut;
    onClick([box] { box.isMonthCard() ? go(MonthCard, box.record) : go(BoxDetail, box.record); });
  }
  void showBoard(const BoxOffer& box, bool isHighlighted) {
    const size_t look = static_cast<size_t>(box.record["board"].toint()) - 1;
    if (look < std::size(boards)) bgImg->sprite = picture(boards[look].background);
    if (isHighlighted)
      animator->play("GiftBoxItemLightAnimation");
    else if (look < std::size(boards) && *boards[look].idle)
      animator->play(boards[look].idle);
  }
};

struct GiftBoxesView : View {
  Ui<ListView<BoxTile, BoxOffer>> boxes{this, "giftBoxItemList",
                                        Cells{.view = {1200, 560}, .cell = {240, 280}}};
};

struct GiftBoxesCtrl : CtrlOf<GiftBoxesView> {
  bool isFirstPurchase = false;

  void init() override {
    view->boxes->fill = [this](BoxTile& tile, const BoxOffer& box) {
      tile.showBoard(box, isFirstPurchase && box.id() == starter);
    };
  }
  void refresh() override { isFirstPurchase = args[0] == "firstPay"; }
  void onEnterScene() override {
    shown.run(show());
    shown.on(Bought, [this] { shown.run(show()); });
  }
  Task<> show() {
    const Reply offers = co_await req::giftBoxList();
    if (offers.success) view->boxes->replace(boxesIn(offers.val["list"]));
  }
};
SCREEN(GiftBoxes, GiftBoxesCtrl, "Assets/MorvaneRes/Game/UI/Scene/Store/GiftBoxPage.prefab");

}  // namespace
}  // namespace club::store
