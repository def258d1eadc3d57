// The store's tab with gift boxes
#include <algorithm>
#include <utility>
#include <vector>

#include "core/Edition.h"
#include "features/store/GiftBox.h"
#include "features/store/Pages.h"
#include "game/Dimmed.h"
#include "game/account/Records.h"
#include "game/pay/Currency.h"
#include "game/pay/Price.h"
#include "host/ClarifiedText.h"
#include "host/Labels.h"
#include "tessel/BaseCtrl.h"
#include "tessel/Request.h"
#include "tessel/VmButton.h"
#include "tessel/control/ListView.h"
#include "tessel/control/Timer.h"

namespace club::store {
namespace {

constexpr Endpoint giftBoxList{"store/giftBox"};

// The box for a player's first purchase
constexpr const char* starterBoxId = "com.pellory.manager.item_starter";

std::vector<GiftBoxOffer> boxesIn(const Value& list) {
  std::vector<GiftBoxOffer> boxes;
  for (const Value& record : toList(list).items()) {
    const Value secondsLeft = record["lastTime"];
    if (!secondsLeft.isAbsent() && secondsLeft.num() <= 0) continue;
    record.set("endsAt", endTimeAfter(secondsLeft));
    boxes.push_back({record});
  }
  std::ranges::stable_sort(boxes, {}, [](const GiftBoxOffer& box) {
    return std::pair(!box.canBeBought(), box.record["order"].num());
  });
  return boxes;
}

struct BoxStyle {
  const char *background, *idleAnimation;
};
constexpr BoxStyle boxStyles[] = {{"BG_Golden", "GiftBoxItemIdleGoldAnimation"},
                                  {"BG_Blue", "GiftBoxItemIdleBlueAnimation"},
                                  {"BG_Brennor", "GiftBoxItemIdleBlueAnimation"},
                                  {"BG_Tavelor", ""},
                                  {"BG_SupreCard", ""}};

struct BoxTile : VmButton {
  Ui<Animator> animator{this, "animator",
                        Clips{{"GiftBoxItemLightAnimation", 1},
                              {.name = "GiftBoxItemIdleGoldAnimation", .length = 1, .loops = true},
                              {.name = "GiftBoxItemIdleBlueAnimation", .length = 1, .loops = true}}};
  Ui<Image> bgImg{this, "bgImg"}, rewardType{this, "rewardType"};
  Ui<Text> title{this, "title"}, desc0Txt{this, "desc0Txt"};
  Ui<ClarifiedText> oldPrice{this, "oldPrice"};
  Ui<PriceTag> price{this, "price"};
  Ui<Image> bdkPay{this, "bdkPay"};
  Ui<Node> timeLimit{this, "timeLimit"}, recommend{this, "recommend"}, purchased{this, "purchased"};

  void initView(const GiftBoxOffer& box) {
    const bool canBeBought = box.canBeBought();
    const int flag = box.record["flag"].toint();
    title->set(box.name());
    desc0Txt->set(box.record["desc0"]);
    rewardType->sprite = box.isMonthCard() ? "Assets/MorvaneRes/Game/UI/Scene/Charge/Image/MonthCardBig.png"
                                           : picture(box.record["picIndex"].text());
    oldPrice->set(box.oldPriceText(), box.record["fakeFee"].text());
    price->set(box.priceText());
    price->currency = box.currency();
    bdkPay->sprite = currencyIcon("bkd");
    bdkPay->show(!box.costsRealMoney());
    timeLimit->show(canBeBought && flag == 1);
    recommend->show(canBeBought && flag == 2);
    purchased->show(!canBeBought);
    bgImg->color = canBeBought ? Color{} : dimmed;
    onClick([box] {
      if (box.isMonthCard())
        go(MonthCard, box);
      else
        go(BoxDetail, box);
    });
  }
  void showBoard(const GiftBoxOffer& box, bool isHighlighted) {
    const size_t style = static_cast<size_t>(box.record["board"].toint()) - 1;
    if (style < std::size(boxStyles)) bgImg->sprite = picture(boxStyles[style].background);
    if (isHighlighted)
      animator->play("GiftBoxItemLightAnimation");
    else if (style < std::size(boxStyles) && *boxStyles[style].idleAnimation)
      animator->play(boxStyles[style].idleAnimation);
  }
};

struct GiftBoxesView : View {
  Ui<TerminalLabel> trialNotice{
      this, "Top Up has free black diamonds in this trial. Lucky points only count the players you recruit."};
  Ui<ListView<BoxTile, GiftBoxOffer>> boxes{this, "giftBoxItemList",
                                            ListLayout{.view = {1200, 560}, .cell = {240, 280}}};

  GiftBoxesView() { trialNotice->show(Edition().isTrial); }
};

struct GiftBoxesCtrl : CtrlOf<GiftBoxesView> {
  bool isFirstPurchase = false;

  void init() override {
    view->boxes->fill = [this](BoxTile& tile, const GiftBoxOffer& box) {
      tile.showBoard(box, isFirstPurchase && box.id() == starterBoxId);
    };
  }
  void refresh() override { isFirstPurchase = GiftBoxes.read(args) == "firstPay"; }
  void onEnterScene() override {
    whileShown.run(show());
    whileShown.on(GiftBoxBought, [this] {
      isFirstPurchase = false;
      whileShown.run(show());
    });
  }
  void onNewDay() override { whileShown.run(show()); }
  Task<> show() {
    const Reply offers = co_await giftBoxList();
    if (offers.success) view->boxes->replace(boxesIn(offers.val["list"]));
  }
};
SCREEN(GiftBoxes, GiftBoxesCtrl, "Assets/MorvaneRes/Game/UI/Scene/Store/GiftBoxPage.prefab");

LABELS({"GiftBoxPage", ""}, {"giftBoxItemList", "on offer"}, {"giftBoxItemList/oldPrice", "was"});

ICON_LABELS({"purchased", "(sold out)"}, {"giftBoxItemList/recommend", "(recommended)"},
            {"giftBoxItemList/timeLimit", "(limited time)"});

}  // namespace
}  // namespace club::store
