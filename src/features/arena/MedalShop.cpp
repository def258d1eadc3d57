// The medal store, where players spend medals from the Talmira League
#include <algorithm>

#include "core/Tables.h"
#include "core/tableText.h"
#include "features/arena/ArenaBar.h"
#include "game/Screens.h"
#include "game/items/ItemBox.h"
#include "game/pay/Price.h"
#include "game/pay/Purchase.h"
#include "game/pay/RequireBalance.h"
#include "host/Labels.h"
#include "libs/Order.h"
#include "rules/TableConstants.h"
#include "tessel/BaseCtrl.h"
#include "tessel/control/ListView.h"

namespace club::arena {
namespace {

// The first four offers have backgrounds of their own.
constexpr const char* boxBackgrounds[] = {"B", "A", "S", "SS"};

GameItem itemOf(const Value& offer) { return GameItem::offered("item", offer["item"]); }

bool isTicket(const Value& offer) {
  const int id = offer["item"]["id"].toint();
  return id == CommonConstants::OneTicket || id == CommonConstants::TenTicket;
}

struct OfferRow : View {
  Ui<Text> name{this, "name"};
  Ui<PriceTag> price{this, "price"};
  Ui<ItemBox> box{this, "box"};
  Ui<Image> moneyIcon{this, "moneyIcon"};
  Ui<VmButton> btnIcon{this, "btnIcon"};
  Ui<PricedButton> btnBuy{this, "btnBuy", *price};
  Ui<Node> backgrounds[std::size(boxBackgrounds)]{{this, boxBackgrounds[0]},
                                                  {this, boxBackgrounds[1]},
                                                  {this, boxBackgrounds[2]},
                                                  {this, boxBackgrounds[3]}};

  void initView(const Value& offer) {
    const GameItem item = itemOf(offer);
    name->set(tableText(offer["name"], item.getName()));
    price->setCount(offer["price"]["num"]);
    price->currency = offer["price"]["type"].text();
    moneyIcon->sprite = currencyIcon(price->currency);
    box->initView(item, {.isNamedBeside = true, .showsCount = false, .opensDetails = false});
    for (size_t i = 0; i < std::size(boxBackgrounds); ++i) backgrounds[i]->show(offer["ID"].num() == i + 1.0);
  }
};

struct MedalShopView : View {
  Ui<ArenaBar> infoBar{this, "infoBar"};
  Ui<ListView<OfferRow>> offers{this, "offers", ListLayout{.view = {1200, 560}, .cell = {300, 280}}};
};

Task<> offerPurchase(Value offer) {
  const Value price = offer["price"], item = offer["item"];
  const std::string currency = price["type"].text();
  if (!co_await requireBalance(price["num"], currency)) co_return;
  co_await purchase({.contents = {{"item", Value::list({item})}},
                     .price = price["num"].num(),
                     .currency = currency,
                     .plate = ItemPlateType::OrdinaryItemMultiWithMax},
                    [id = offer["ID"]](int count) { return buyArenaStore(id, count); });
}

struct MedalShopCtrl : CtrlOf<MedalShopView> {
  void init() override {
    view->offers->fill = [this](OfferRow& row, const Value& offer) {
      row.btnIcon->onClick(
          [offer] { go(isTicket(offer) ? ItemDetail(itemOf(offer)) : GiftBox(itemOf(offer), true)); });
      row.btnBuy->onClick([this, offer] { run(offerPurchase(offer)); });
    };
    std::vector<Value> offers;
    for (const auto& [id, row] : tables()["ArenaStore"].entries()) offers.push_back(row);
    std::ranges::sort(offers, {}, numericField("ID"));
    view->offers->refresh(std::move(offers));
  }
};
SCREEN(MedalShop, MedalShopCtrl, "Assets/MorvaneRes/Game/UI/Scene/Arena/Prefab/ArenaStore.prefab");

LABELS({"ArenaStoreCtrl", "medal store"});

ICON_LABELS({"ArenaStore/A", ""}, {"ArenaStore/B", ""}, {"ArenaStore/S", ""}, {"ArenaStore/SS", ""});

}  // namespace
}  // namespace club::arena
