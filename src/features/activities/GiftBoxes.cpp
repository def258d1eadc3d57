// An activity that sells gift boxes
#include <algorithm>

#include "core/Edition.h"
#include "features/activities/Page.h"
#include "game/items/RewardStrip.h"
#include "game/pay/Currency.h"
#include "game/pay/Price.h"
#include "game/pay/Purchase.h"
#include "game/reports/CustomEvent.h"
#include "host/Labels.h"
#include "libs/Order.h"
#include "tessel/Request.h"

namespace club::activities {
namespace {

constexpr Endpoint buyGiftBag{"activity/buyGiftBag", "idBox", "num"};

// In the statistics of this edition, "nil" is the code for buying gift boxes.
void reportPurchase(const Reply& reply) {
  if (Edition().reportsDiamondCategories)
    reportDiamondCost(reply.val["cost"], "nil", {"activity", "timeLimit", reply.body["idBox"]});
}
REPORTS({buyGiftBag.path, reportPurchase});

std::string limitOf(const Value& box) {
  const Value limit = box["limitAmount"], remaining = limit.num() - box["buyCount"].num();
  switch (box["limitType"].toint()) {
    case LimitType::LimitedPerActivity: return trans("giftbox_limit", remaining, limit);
    case LimitType::LimitedPerDay: return trans("giftbox_limit_1", remaining, limit);
    default: return "";
  }
}

std::string nameOf(const Value& box) {
  const std::vector<GameItem> goods = rewardsIn(box["contents"], {});
  return goods.empty() ? "" : goods[0].getFullName();
}

std::string priceText(const Value& price) { return formatIntWithUnits(price); }

void offerPurchase(const Value& box) {
  const PurchaseOffer offer{.contents = box["contents"],
                            .price = box["price"].num(),
                            .currency = box["currencytype"].text(),
                            .plate = box["plate"].toint(),
                            .limitType = box["limitType"].toint(),
                            .limit = box["limitAmount"].toint(),
                            .boughtCount = box["buyCount"].toint()};
  purchase(offer, [id = box["idBox"]](int count) { return buyGiftBag(id, count); });
}

struct BoxRow : View {
  Ui<Image> bgImg{this, "bgImg"};
  Ui<Text> nameTxt{this, "nameTxt"}, limitTxt{this, "limitTxt"}, oldPriceTxt{this, "oldPriceTxt"};
  Ui<RewardStrip> goods{this, "goods"};
  Ui<VmButton> buyBtn{this, "buyBtn"};
  Ui<PriceTag> priceTxt{buyBtn, "priceTxt"};
  Ui<Image> payTypeImg{buyBtn, "payTypeImg"};

  void initView(const Value& box) {
    bgImg->sprite = "Assets/MorvaneRes/Game/UI/Scene/Activties/Image/GiftBox/GiftBoxBg" +
                    box["baseboard"].text() + ".png";
    nameTxt->set(nameOf(box));
    limitTxt->set(limitOf(box));
    oldPriceTxt->set(priceText(box["ordinalPrice"]));
    oldPriceTxt->show(box.has("ordinalPrice"));
    goods->initView(box["contents"]);
    priceTxt->setCount(priceText(box["price"]));
    priceTxt->currency = box["currencytype"].text();
    payTypeImg->sprite = currencyIcon(priceTxt->currency);
    buyBtn->onClick([box] { offerPurchase(box); });
  }
};

struct GiftBoxesView : PageView {
  Ui<ListView<BoxRow>> boxes{this, "boxes", ListLayout{.view = {700, 480}, .cell = {700, 160}}};
};

struct GiftBoxesCtrl : PageOf<GiftBoxesView> {
  void refresh() override {
    showDescriptionAndPeriod();
    std::vector<Value> boxes = valuesInKeyOrder(activity().record["store"]);
    std::ranges::stable_sort(boxes, {}, numericField("idBox"));
    view->boxes->replace(std::move(boxes));
  }
};
SCREEN(pages::GiftBoxes, GiftBoxesCtrl,
       "Assets/MorvaneRes/Game/UI/Scene/Activties/Calendar/GiftBoxBoard.prefab");

LABELS({"GiftBoxBoard", ""});

}  // namespace
}  // namespace club::activities
