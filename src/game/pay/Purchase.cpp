#include "game/pay/Purchase.h"

#include <algorithm>
#include <limits>

#include "core/Format.h"
#include "core/Lang.h"
#include "game/Screens.h"
#include "game/items/Grant.h"
#include "game/items/RewardRow.h"
#include "game/items/ShowReward.h"
#include "game/pay/Currency.h"
#include "game/pay/Price.h"
#include "game/pay/RequireBalance.h"
#include "host/Labels.h"
#include "rules/GameRules.h"
#include "tessel/BaseCtrl.h"
#include "tessel/Popups.h"
#include "tessel/WebPage.h"
#include "tessel/control/Stepper.h"
#include "tessel/dialog/DialogView.h"

namespace club {
namespace {

constexpr struct {
  int type;
  const char* text;
} limits[] = {{LimitType::LimitedPerActivity, "buy_times_limit_activity"},
              {LimitType::LimitedPerDay, "buy_times_limit_everyday"},
              {LimitType::LimitedInTotal, "buy_times_limit_permanently"}};

struct Layout {
  int plate;
  Vec2 size;
  bool showsContent, hasQuantity, hasMaxButton;
};
constexpr Layout layouts[] = {{ItemPlateType::OrdinaryItemOne, {540, 343.7}, false, false, false},
                              {ItemPlateType::OrdinaryItemMulti, {540, 445}, false, true, false},
                              {ItemPlateType::OrdinaryItemMultiWithMax, {540, 445}, false, true, true},
                              {ItemPlateType::GiftBoxOne, {540, 510}, true, false, false},
                              {ItemPlateType::GiftBoxMulti, {540, 611}, true, true, false},
                              {ItemPlateType::GiftBoxMultiWithMax, {540, 611}, true, true, true}};

const Layout& layoutOf(int plate, bool isBox) {
  const auto* found = std::ranges::find(layouts, plate, &Layout::plate);
  const Layout& layout = found == std::end(layouts) ? layouts[0] : *found;
  if (!isBox || layout.showsContent) return layout;
  return *std::ranges::find_if(layouts, [&](const Layout& each) {
    return each.showsContent && each.hasQuantity == layout.hasQuantity &&
           each.hasMaxButton == layout.hasMaxButton;
  });
}

struct OfferArgument : SharedObject {
  PurchaseOffer offer;
  explicit OfferArgument(PurchaseOffer purchaseOffer) : offer(std::move(purchaseOffer)) {}
};

std::string unitOf(const GameItem& item) {
  return item.getFullName() + (item.count > 1 ? " x" + formatIntWithUnits(item.count) : "");
}

// ---- The dialog ----

class ItemPurchaseView : public DialogView {
 public:
  Ui<VmButton> purchaseBtn{this, "purchaseBtn"};

  ItemPurchaseView();
  void initView(const PurchaseOffer& offer);
  int quantity() const { return multiPurchaseContent->number(); }

 private:
  Ui<BackButton> closeBtn{this, "closeBtn"};
  Ui<Text> itemNameTxt{this, "itemNameTxt"}, tipTxt{this, "tipTxt"}, timeTxt{this, "timeTxt"};
  Ui<Node> itemArea{this, "itemArea"}, giftboxContent{this, "giftboxContent"};
  Ui<Node> giftboxArea{giftboxContent, "giftboxArea"};
  Ui<Price> priceTxt{this, "priceTxt"}, price1Txt{this, "price1Txt", "h"};
  Ui<Image> moneyImg{priceTxt, "moneyImg"}, money1Img{price1Txt, "money1Img"};
  Ui<TerminalLabel> buyLabel{purchaseBtn, "buy"};
  Ui<Price> buyBtnTxt{purchaseBtn, "buyBtnTxt"};
  Ui<Image> buyBtnImg{purchaseBtn, "buyBtnImg"};
  Ui<Stepper> multiPurchaseContent{this, "multiPurchaseContent"};
  Ui<VmButton> lawBtn{this, "lawBtn"};

  PurchaseOffer offer_;

  bool isLimited() const { return offer_.limitType != LimitType::Unlimited; }
  void setUpQuantity(const Layout& layout);
  void showGoods();
  void showPrices();
  void showTotal(int number);
};

ItemPurchaseView::ItemPurchaseView() {
  multiPurchaseContent->onChange = [this](int number) { showTotal(number); };
  multiPurchaseContent->onTapBeyondMax = [this] {
    showToast(isLimited() || offer_.packName.empty() ? "can_buy_is_full" : "diamondNotEnough");
  };
  lawBtn->onClick([] { openWebView("moneyLaw"); });
}

void ItemPurchaseView::initView(const PurchaseOffer& offer) {
  offer_ = offer;
  const std::vector<GameItem> goods = rewardsIn(offer_.contents, {});
  const Layout& layout = layoutOf(offer_.plate, !goods.empty() && !goods.back().getItemContent().empty());
  size = layout.size;
  giftboxContent->show(layout.showsContent);
  setUpQuantity(layout);
  showGoods();
  showPrices();
  timeTxt->set(limitText(offer_.limitType, offer_.remainingCount(), offer_.limit, true));
}

void ItemPurchaseView::setUpQuantity(const Layout& layout) {
  const bool isPack = !offer_.packName.empty();
  const int maxCount = isPack ? std::numeric_limits<int>::max() : maxPurchaseQuantity,
            payable = static_cast<int>(std::min<double>(maxCount, balanceOf(offer_.currency) / offer_.price)),
            limit = isLimited() ? offer_.remainingCount()
                    : isPack    ? std::max(1, payable)
                                : maxCount;
  multiPurchaseContent->setRange(1, limit);
  multiPurchaseContent->show(layout.hasQuantity);
  if (layout.hasMaxButton)
    multiPurchaseContent->showMaxButton(isLimited() ? offer_.remainingCount() : payable);
}

void ItemPurchaseView::showGoods() {
  const bool isPack = !offer_.packName.empty();
  showRewards(*itemArea, offer_.contents,
              {.box = {.showsName = isPack,
                       .isNamedBeside = !isPack,
                       .isFragmentNamed = !isPack,
                       .showsCount = isPack,
                       .opensDetails = isPack}});
  lawBtn->show(isPack);
  giftboxArea->clearChildren();
  const std::vector<GameItem> goods = rewardsIn(offer_.contents, {});
  if (goods.empty()) return;
  const GameItem& item = goods.back();
  itemNameTxt->set(isPack ? offer_.packName : unitOf(item));
  tipTxt->set(item.getContentTip());
  if (giftboxContent->isShown())
    for (const Value& content : item.getItemContent()) appendRewards(*giftboxArea, content["contents"]);
}

void ItemPurchaseView::showPrices() {
  const bool hasTwo = offer_.honour > 0;
  priceTxt->setCount(formatIntWithUnits(offer_.price));
  priceTxt->currency = buyBtnTxt->currency = offer_.currency;
  moneyImg->sprite = buyBtnImg->sprite = currencyIcon(offer_.currency);
  price1Txt->show(hasTwo);
  price1Txt->setCount(formatIntWithUnits(offer_.honour));
  money1Img->sprite = currencyIcon("h");
  buyBtnImg->show(!hasTwo);
  if (hasTwo) buyBtnTxt->position = {};
  showTotal(quantity());
}

void ItemPurchaseView::showTotal(int number) {
  buyLabel->show(offer_.honour == 0);
  if (offer_.honour > 0)
    buyBtnTxt->set(trans("buy"));
  else
    buyBtnTxt->setCount(formatIntWithUnits(offer_.price * number));
}

Task<bool> requireBalanceFor(PurchaseOffer offer, int count) {
  const double total = offer.price * count;
  if (offer.honour > 0) {
    if (!co_await requireBalance(offer.honour * count, "h")) co_return false;
    if (offer.currency == "m" && total > balanceOf("m")) {
      showToast("euro_not_enough");
      co_return false;
    }
  }
  if (offer.currency == "d") co_return co_await requireBalance(total, "d", "store_gacha_tip_1");
  if (offer.currency == "bkd") co_return co_await requireBalance(total, "bkd");
  co_return true;  // the server checks the balance
}

struct ItemPurchaseCtrl : CtrlOf<ItemPurchaseView> {
  PurchaseOffer offer;

  void init() override {
    view->purchaseBtn->onClick([this] { run(confirm()); });
  }
  void refresh() override {
    if (const auto handed = Purchase.read(args).as<OfferArgument>()) offer = handed->offer;
    view->initView(offer);
  }

  Task<> confirm() {
    if (!co_await confirmExpenseAgainIfRequired("tips", "comfirm_tips")) co_return;
    const int count = view->quantity();
    if (co_await requireBalanceFor(offer, count)) close(count);
  }
};
SCREEN(Purchase, ItemPurchaseCtrl, "Assets/MorvaneRes/Game/UI/Scene/ItemList/ItemPurchase.prefab");

LABELS({"ItemPurchase/lawBtn", hiddenLabel}, {"purchaseBtn", ""}, {"ItemPurchase/giftboxContent", "contents"},
       {"multiPurchaseContent", "quantity"}, {"multiPurchaseContent/numTxt", ""},
       {"ItemPurchase/priceTxt", "unit price"}, {"ItemPurchase/price1Txt", "and"});

// ---- Tasks that continue without the screen ----

Task<Reply> buyAndShow(Request request, bool isPack = false) {
  Reply reply = co_await std::move(request);
  if (!reply.success) co_return reply;
  const Value goods = reply.val["contents"].isRecord() ? reply.val["contents"] : reply.val["gift"];
  if (isPack) {
    if (goods.isRecord()) grant(goods);
    const std::string boughtItems = rewardText(goods);
    showToast(trans("buy_item_success") + (boughtItems.empty() ? "" : ": " + boughtItems));
  } else {
    showReward(goods);
  }
  co_return reply;
}

Task<> sendPurchase(Request request, Deferred<Reply> answer) {
  answer.give(co_await buyAndShow(std::move(request)));
}

Task<> offerPurchase(PurchaseOffer offer, std::function<Request(int)> request, Deferred<Reply> answer) {
  if (offer.limitType != LimitType::Unlimited && offer.remainingCount() < 1) {
    showToast("can_buy_is_full");
    co_return answer.give({});
  }
  const int count = co_await ask(Purchase, offer);
  answer.give(count > 0 ? co_await buyAndShow(request(count), !offer.packName.empty()) : Reply{});
}

}  // namespace

PurchaseOffer::operator Value() const { return std::make_shared<OfferArgument>(*this); }

Deferred<Reply> buy(Request request) {
  const Deferred<Reply> answer;
  launch(sendPurchase(std::move(request), answer));
  return answer;
}

Deferred<Reply> purchase(PurchaseOffer offer, std::function<Request(int count)> request) {
  const Deferred<Reply> answer;
  launch(offerPurchase(std::move(offer), std::move(request), answer));
  return answer;
}

std::string limitText(const Value& limitType, const Value& left, const Value& limit, bool inDialog) {
  for (const auto& [type, text] : limits)
    if (limitType.toint() == type) return trans(std::string(text) + (inDialog ? "_2" : ""), left, limit);
  return "";
}

}  // namespace club
