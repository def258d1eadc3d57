// The lucky wheel's coupon store, where a coupon lowers the price of a footballer
#include "core/Lang.h"
#include "core/Tables.h"
#include "features/wheel/LuckyWheel.h"
#include "game/Screens.h"
#include "game/account/PlayerInfoModel.h"
#include "game/card/CardFace.h"
#include "game/items/ItemBox.h"
#include "game/pay/Cost.h"
#include "game/pay/Price.h"
#include "game/pay/Purchase.h"
#include "game/pay/RequireBalance.h"
#include "host/ClarifiedText.h"
#include "host/Labels.h"
#include "rules/GameRules.h"
#include "rules/Prices.h"
#include "tessel/BaseCtrl.h"
#include "tessel/Popups.h"
#include "tessel/Request.h"
#include "tessel/control/refill.h"
#include "tessel/dialog/DialogView.h"

namespace club::wheel {
namespace {

constexpr Endpoint luckWheelBuy{"luckWheel/buy", "cardId", "couponId"};
constexpr Endpoint luckWheelRefresh{"luckWheel/refresh"};

constexpr int superiorQuality = 6;
constexpr const char* shortageText = "store_gacha_tip";

struct Coupon {
  const char* id;
  Value row = tables()["Coupon"][id];
};
std::array<Coupon, 2> couponsFor(const CardModel& card) {
  if (card.getCardQuality() == superiorQuality) return {Coupon{"1"}, Coupon{"2"}};
  return {Coupon{"3"}, Coupon{"4"}};
}

// ---- One offer ----

struct CouponButton : VmButton {
  Ui<ClarifiedText> desc{this, "desc"};
  Ui<PriceTag> price{this, "price"};
  Ui<Image> icon{this, "icon"};
  Ui<TerminalLabel> noCoupon{this, "(you need a coupon)"};

  void initView(const Coupon& coupon, double fullPrice) {
    // A `discount` of 8 means 80% of the price, so the player saves 20%.
    const Value discount = coupon.row["discount"];
    desc->set(trans("luckyWheel_buyWithCoupon", discount),
              trans("luckyWheel_couponSaving", 10 - discount.num()));
    price->setCount(priceWithCoupon(fullPrice, coupon.row));
    icon->sprite = couponIcon(coupon.id);
    const bool hasCoupon = LuckyWheel::current().coupons(coupon.id) >= 1;
    noCoupon->show(!hasCoupon);
    acceptTouches(hasCoupon);
  }
};

struct OfferFrame : View {
  Ui<VmButton> cardClickArea{this, "cardClickArea"};
  Ui<PlayersCardItem> card{cardClickArea, "card"};
  Ui<CardName> txtName{this, "txtName"};
  Ui<Text> txtOriginPrice{this, "txtOriginPrice"};
  Ui<CouponButton> buttons[2]{{this, "btnBuyTop"}, {this, "btnBuyBottom"}};

  OfferFrame() { card->showName(false); }
  void initView(const Value& offer) {
    const CardModel footballer = CardModel::fromCatalogue(offer["cid"]);
    card->initView(footballer);
    txtName->set(footballer.getName());
    txtOriginPrice->setCount(offer["price"]);
    const auto coupons = couponsFor(footballer);
    for (size_t i = 0; i < coupons.size(); ++i) buttons[i]->initView(coupons[i], offer["price"].num());
    cardClickArea->onClick([cid = offer["cid"]] { go(CardDetail, Value::list({cid}), 0); });
  }
};

// ---- Confirmation ----

constexpr Dialog<bool(Value cid, Value cost, Value coupon)> BuyBoard{
    "ui/controllers/activity/content/DiscountDetailCtrl"};

struct BuyBoardView : DialogView {
  Ui<BackButton> close{this, "close"};
  Ui<PlayersCardItem> card{this, "card"};
  Ui<CardName> txtName{this, "txtName"};
  Ui<Price> txtCostDiamond{this, "txtCostDiamond"};
  Ui<Image> imgCoupon{this, "imgCoupon"};
  Ui<PricedButton> btnBuy{this, "btnBuy", *txtCostDiamond};
};
struct BuyBoardCtrl : CtrlOf<BuyBoardView> {
  void init() override {
    view->btnBuy->onClick([this] { close(true); });
  }
  void refresh() override {
    const auto [cid, cost, coupon] = BuyBoard.read(args);
    const CardModel footballer = CardModel::fromCatalogue(cid);
    view->card->initView(footballer);
    view->card->showName(false);
    view->txtName->set(footballer.getName());
    view->txtCostDiamond->set(cost);
    view->imgCoupon->sprite = couponIcon(coupon);
  }
};
SCREEN(BuyBoard, BuyBoardCtrl,
       "Assets/MorvaneRes/Game/UI/Scene/Activties/LuckyWheel/DiscountDetailBoard.prefab");

// ---- The store ----

struct CouponStoreView : View {
  Ui<BackButton> btnBack{this, "btnBack"};
  Ui<Text> counts[4]{{this, "ss6Text"}, {this, "ss8Text"}, {this, "s7Text"}, {this, "s9Text"}};  // by coupon
  Ui<Node> offers{this, "contentParent"};
  Ui<VmButton> btnRefresh{this, "btnRefresh"};
  Ui<AskedPrice> refreshPrice{btnRefresh, "refreshPrice"};
  Ui<Text> txtRestTimes{btnRefresh, "txtRestTimes"};
};

struct CouponStoreCtrl : CtrlOf<CouponStoreView> {
  void init() override {
    view->btnRefresh->onClick([this] { run(renew()); });
  }
  void refresh() override {
    const LuckyWheel wheel = LuckyWheel::current();
    for (int id = 1; id <= 4; ++id) view->counts[id - 1]->set(wheel.coupons(id));
    view->txtRestTimes->set(Value(wheel.storeRefreshesLeft()).text() + "/" +
                            std::to_string(storeRefreshesPerDay));
    view->refreshPrice->set(Prices::wheelStoreRefreshPrice);
    view->btnRefresh->acceptTouches(wheel.storeRefreshesLeft() > 0);
    refill<OfferFrame>(
        *view->offers, wheel.data["store"]["list"], [this](OfferFrame& frame, const Value& offer) {
          frame.initView(offer);
          const auto coupons = couponsFor(CardModel::fromCatalogue(offer["cid"]));
          for (size_t i = 0; i < coupons.size(); ++i)
            frame.buttons[i]->onClick([this, offer, coupon = coupons[i]] { run(buyOffer(offer, coupon)); });
        });
  }
  void onEnterScene() override {
    whileShown.on(activities::Changed, [this] { refresh(); });
  }
  void onNewDay() override { activities::reload(); }

  Task<> buyOffer(Value offer, Coupon coupon) {
    const Value cid = offer["cid"], cost = priceWithCoupon(offer["price"].num(), coupon.row);
    if (!co_await requireBalance(cost, "d", shortageText) || !co_await ask(BuyBoard, cid, cost, coupon.id))
      co_return;
    const Reply reply = co_await buy(luckWheelBuy(cid, coupon.id));
    if (reply.success) LuckyWheel::current().update(reply.val);
  }

  Task<> renew() {
    if (!co_await requireBalance(Prices::wheelStoreRefreshPrice, "d", shortageText)) co_return;
    if (!co_await askToConfirm("tips", trans("refresh_player_content", Prices::wheelStoreRefreshPrice)))
      co_return;
    const Reply reply = co_await luckWheelRefresh();
    if (reply.success) LuckyWheel::current().update(reply.val);
  }
};
Value diamondsLeft(const Reply& reply) { return {{"type", "d"}, {"curr_num", reply.val["d"]}}; }
COSTS({luckWheelBuy.path, diamondsLeft}, {luckWheelRefresh.path, diamondsLeft});

SCREEN(CouponStore, CouponStoreCtrl,
       "Assets/MorvaneRes/Game/UI/Scene/Activties/LuckyWheel/DiscountStore.prefab");

// ---- A coupon ----

struct CouponView : DialogView {
  Ui<BackButton> btnClose{this, "btnClose"};
  Ui<Text> txtName{this, "txtName"}, txtOwnNum{this, "txtOwnNum"}, txtDesc{this, "txtDesc"};
  Ui<ItemBox> box{this, "couponItemParent"};
};
struct CouponCtrl : CtrlOf<CouponView> {
  void refresh() override {
    const GameItem coupon = GameItem::fromArgument(CouponDetail.read(args));
    view->txtName->set(coupon.getName());
    view->txtOwnNum->set(trans("itemDetail_number", LuckyWheel::current().coupons(coupon.id)));
    view->txtDesc->set(coupon.getDesc());
    view->box->initView(coupon, {.isNamedBeside = true, .showsCount = false, .opensDetails = false});
  }
};
SCREEN(CouponDetail, CouponCtrl, "Assets/MorvaneRes/Game/UI/Scene/Activties/LuckyWheel/CouponDetail.prefab");

LABELS({"btnBuyBottom", ""}, {"btnBuyTop", ""}, {"cardClickArea", "details"}, {"CouponDetail", "coupon"},
       {"DiscountStore", "coupon store"}, {"DiscountDetailCtrl", "offer"},
       {"txtOriginPrice", "normal price # diamonds"}, {"btnRefresh/txtRestTimes", "(# left)"},
       {"ss6Text", "40%-off SS coupons: #"}, {"ss8Text", "20%-off SS coupons: #"},
       {"s7Text", "30%-off S coupons: #"}, {"s9Text", "10%-off S coupons: #"});

}  // namespace
}  // namespace club::wheel
