// A shop where the player pays with honour from the ladder
#include "features/ladder/Ladder.h"
#include "game/account/PlayerInfoModel.h"
#include "game/items/ItemBox.h"
#include "game/pay/Currency.h"
#include "game/pay/Price.h"
#include "game/pay/Purchase.h"
#include "game/pay/RequireBalance.h"
#include "host/Labels.h"
#include "tessel/dialog/DialogView.h"

namespace club::ladder {
namespace {

// ---- Items ----

struct HonourShopItem {
  Value record;

  std::string kind() const { return record["cate"].text(); }
  Value id() const { return record["id"]; }
  Value entry() const { return {{"id", id()}, {"num", record["num"]}}; }
  bool isHalfPrice() const { return record["discount"].num() == 1; }
  double fullPrice() const { return record["price"].num(); }
  double price() const { return fullPrice() / (isHalfPrice() ? 2 : 1); }
  bool isSold() const { return record["buy"].num() != 0; }
};

struct OfferCard : View {
  Ui<ItemBox> item{this, "good"};
  Ui<Text> fullPrice{this, "fullPrice"};
  Ui<PriceTag> price{this, "price", "lp"};
  Ui<PricedButton> btnBuy{this, "btnBuy", *price};
  Ui<Node> sold{this, "sold"};

  void initView(const HonourShopItem& offer) {
    item->initView(GameItem::offered(offer.kind(), offer.entry()), {.showsName = true});
    fullPrice->show(offer.isHalfPrice());
    fullPrice->set(trans("ladder_shop_FullPrice", offer.fullPrice()));
    price->setCount(offer.price());
    btnBuy->show(!offer.isSold());
    sold->show(offer.isSold());
  }
};

// ---- New selection ----

constexpr Dialog<Value(int refreshesLeft)> Renewal{"ui/controllers/ladder/LadderShopRefreshDialogCtrl"};

struct RenewalView : DialogView {
  Ui<BackButton> btnClose{this, "btnClose"};
  Ui<Price> hint{this, "hint"};
  Ui<Text> left{this, "left"};
  Ui<PricedButton> btnRenew{this, "btnRenew", *hint};
};

struct RenewalCtrl : CtrlOf<RenewalView> {
  void init() override {
    view->btnRenew->onClick([this] { run(renew()); });
  }
  void refresh() override {
    const int refreshesLeft = Renewal.read(args);
    view->hint->set(
        trans(refreshesLeft > 0 ? "ladder_shop_refreshCostHint" : "ladder_shop_refreshCountHint"));
    view->left->set(trans("ladder_shop_refreshCountValue", refreshesLeft));
    view->btnRenew->acceptTouches(refreshesLeft > 0);
  }

  Task<> renew() {
    const Reply reply = co_await buy(ladderStoreRefresh());
    if (reply.success) close(reply.val);
  }
};
SCREEN(Renewal, RenewalCtrl, "Assets/MorvaneRes/Game/UI/Scene/Ladder/LadderShopRefreshDialog.prefab");

// ---- The shop ----

struct ShopView : View {
  Ui<BackButton> btnBack{this, "btnBack"};
  Ui<Text> honour{this, "honour"}, renewsAt{this, "renewsAt"};
  Ui<VmButton> btnRefresh{this, "btnRefresh"};
  Ui<Node> goods{this, "goods"};
};

struct ShopCtrl : CtrlOf<ShopView> {
  Value shop;

  Task<> requestData() override { shop = (co_await ladderStore()).val; }
  void init() override {
    view->btnRefresh->onClick([this] { run(clickRefresh()); });
  }
  void refresh() override {
    const int hour = shop["hour"].toint();
    view->renewsAt->set(trans("ladder_shop_AutoRefreshTimeValue", hour == 0 ? 24 : hour));
    showHonour();
    showGoods();
  }
  void onEnterScene() override {
    whileShown.on(PlayerInfo, [this] { showHonour(); });
  }

  void updateShop(const Value& reply) {
    for (const char* field : {"hour", "count", "goods"})
      if (reply.has(field)) shop.set(field, reply[field]);
  }
  void showHonour() { view->honour->set(balanceOf("lp")); }
  void showGoods() {
    refill<OfferCard>(*view->goods, shop["goods"], [this](OfferCard& card, const Value& record) {
      const HonourShopItem offer{record};
      card.initView(offer);
      card.btnBuy->onClick([this, offer] { run(clickBuy(offer)); });
    });
  }

  Task<> clickBuy(HonourShopItem offer) {
    if (!co_await requireBalance(offer.price(), "lp")) co_return;
    const PurchaseOffer purchaseOffer{
        .contents = Value::record({{offer.kind(), Value::list({offer.entry()})}}),
        .price = offer.price(),
        .currency = "lp",
        .plate = offer.kind() == "item" ? ItemPlateType::OrdinaryItemMultiWithMax
                                        : ItemPlateType::OrdinaryItemOne};
    const Reply reply = co_await purchase(purchaseOffer, [record = offer.record](int count) {
      return ladderStoreBuy(record["slot"], record["id"], record["discount"], count);
    });
    updateShop(reply.val);
    showGoods();
  }

  Task<> clickRefresh() {
    updateShop(co_await ask(Renewal, shop["count"].toint()));
    showGoods();
  }
};
SCREEN(HonourShop, ShopCtrl, "Assets/MorvaneRes/Game/UI/Scene/Ladder/LadderShopBoard.prefab");

// The player can buy any quantity of an item, but only in a single purchase.
LABELS({"LadderShopMainCtrl", "arena store"}, {"LadderShopBoard/btnBuy", "buy once"},
       {"LadderShopRefreshDialog", "refresh goods"}, {"btnRenew", "refresh"});

ICON_LABELS({"LadderShopBoard/sold", "sold"});

}  // namespace
}  // namespace club::ladder
