// The mall, a tab of the store that sells items, cards and stickers
#include <algorithm>

#include "core/Edition.h"
#include "core/Tables.h"
#include "core/tableText.h"
#include "features/cardList/PieceStore.h"
#include "features/store/Pages.h"
#include "game/AssetFinder.h"
#include "game/account/PlayerInfoModel.h"
#include "game/pay/HotMark.h"
#include "game/pay/Price.h"
#include "game/pay/Purchase.h"
#include "game/reports/CustomEvent.h"
#include "host/Labels.h"
#include "rules/Prices.h"
#include "rules/TableConstants.h"
#include "tessel/BaseCtrl.h"
#include "tessel/Popups.h"
#include "tessel/Request.h"
#include "tessel/control/ButtonGroup.h"
#include "tessel/control/ListView.h"
#include "tessel/control/PageHost.h"

namespace club::store {
namespace {

constexpr Endpoint storeItemList{"store/itemlist"};
constexpr Endpoint storeItemBuy{"store/itembuy", "ID", "cnt"};

constexpr Scene<void()> Goods{"ui/controllers/store/ItemMallCtrl"};

// ---- Goods ----

struct Item {
  Value id, row;
  Value record;  // the server's record: {cnt, isFirst}

  Value name() const { return tableText(row["name"], row["fullName"]); }
  int boughtCount() const { return record["cnt"].toint(); }
  int limit() const { return row["timesLimit"].toint(); }
  double price() const { return priceAfterPurchases(boughtCount(), row["price"]); }
  PurchaseOffer offer() const {
    const Value contents = row["contents"].clone();
    if (row["bagLimit"].num() > 0) contents.set("bagLimit", row["bagLimit"]);
    return {.contents = contents,
            .price = price(),
            .plate = limit() > 0 ? ItemPlateType::OrdinaryItemOne : ItemPlateType::OrdinaryItemMulti,
            .limitType = row["limitType"].toint(),
            .limit = limit(),
            .boughtCount = boughtCount(),
            .packName = name().text()};
  }
};

std::vector<Item> itemsIn(const Value& sales) {
  std::vector<Item> items;
  for (const auto& [id, entry] : sales.entries())
    if (const Value row = tables()["Mall"][id.text()]; row.isRecord()) items.push_back({id, row, entry});
  std::ranges::stable_sort(items, {}, [](const Item& item) { return item.row["order"].num(); });
  return items;
}

REPORTS({storeItemBuy.path, [](const Reply& reply) {
           const Value name = tables()["Mall"][reply.body["ID"].text()]["name"];
           reportDiamondCost(reply.val["cost"], reply.val["gift"].has("m") ? "5" : "3",
                             {.phylum = "store", .classfield = "item", .genus = name});
         }});

struct ItemRow : View {
  Ui<Text> itemName{this, "itemName"}, itemDesc{this, "itemDesc"};
  Ui<PriceTag> itemPrice{this, "itemPrice"};
  Ui<Image> qualityImage{this, "qualityImage"}, itemImage{this, "itemImage"};
  Ui<HotMark> hot{this, "hot"};
  Ui<PricedButton> priceBtn{this, "priceBtn", *itemPrice};

  void initView(const Item& item) {
    const StorePicture picture = getStoreItemIcon(item.row["picIndex"]);
    itemName->set(item.name());
    itemDesc->set(limitText(item.row["limitType"], item.limit() - item.boughtCount(), item.limit()));
    itemPrice->setCount(item.price());
    itemImage->sprite = picture.path;
    qualityImage->sprite = getItemQualityBoard(item.row["quality"]);
    itemImage->material = picture.isItemIcon ? Value() : qualityImage->material;
    hot->initView(item.row, item.record["isFirst"].isTruthy());
  }
};

struct GoodsView : View {
  Ui<ListView<ItemRow, Item>> items{this, "storeItemList",
                                    ListLayout{.view = {1200, 560}, .cell = {290, 270}}};
};

struct GoodsCtrl : CtrlOf<GoodsView> {
  void init() override {
    view->items->fill = [this](ItemRow& row, const Item& item) {
      row.priceBtn->onClick([this, item] { run(buy(item)); });
    };
  }
  void onEnterScene() override { whileShown.run(show()); }
  void onNewDay() override { whileShown.run(show()); }

  Task<> show() { show(co_await storeItemList().asQuery()); }
  void show(const Reply& reply) {
    if (reply.success) view->items->replace(itemsIn(reply.val));
  }
  Task<> buy(Item item) {
    if (item.limit() > 0 && item.boughtCount() >= item.limit()) {
      showToast("no_buy_times");
      co_return;
    }
    const Reply reply =
        co_await purchase(item.offer(), [id = item.id](int count) { return storeItemBuy(id, count); });
    if (reply.success) show(co_await storeItemList());
  }
};
SCREEN(Goods, GoodsCtrl, "Assets/MorvaneRes/Game/UI/Scene/Store/ItemMall.prefab");

// ---- The pages ----

constexpr struct {
  const char *name, *path;
} mallPages[] = {{"item", Goods.path},
                 {"playerPiece", cardList::PlayerPieceStore.path},
                 {"pasterPiece", cardList::StickerPieceStore.path},
                 {"honorStore", HonourStore.path}};

struct MallView : View {
  Ui<ButtonGroup> menu{
      this, "menuScript",
      ButtonGroup::Names{mallPages[0].name, mallPages[1].name, mallPages[2].name, mallPages[3].name}};
  Ui<Node> pageArea{this, "pageArea"};
};

struct MallCtrl : CtrlOf<MallView> {
  std::string currentPage;
  Value stickerType;
  PageHost pages;

  void init() override {
    pages.slot = view->pageArea;
    view->menu->bindMenuItems([this](const Value& page) {
      if (page != currentPage) show(page.text());
    });
    if (!Edition().sellsFragments)
      for (const char* pieces : {"playerPiece", "pasterPiece"}) view->menu->button(pieces)->hide();
  }
  void refresh() override {
    const auto [page, type] = Mall.read(args);
    const Value state = savedStateOr({{"page", page}, {"stickerType", type}});
    stickerType = state["stickerType"];
    view->menu->button("honorStore")->show(PlayerInfoModel().isVip14());
    show(state["page"].text(), state["place"]);
  }
  void onEnterScene() override {
    if (!Edition().opensHonourStoreAtOnce) return;
    whileShown.on(VIPLevelUpEnd, [this] {
      if (PlayerInfoModel().isVip14()) view->menu->button("honorStore")->show();
    });
  }
  void onExitScene() override { pages.leave(); }
  Value stateToSave() override {
    return {{"page", currentPage}, {"stickerType", stickerType}, {"place", pages.currentPageState()}};
  }

  void show(const std::string& name, const Value& pageState = {}) {
    const auto* page =
        std::ranges::find(mallPages, name, [](const auto& each) -> std::string { return each.name; });
    if (page == std::end(mallPages)) page = mallPages;
    currentPage = page->name;
    view->menu->selectMenuItem(currentPage);
    pages.show(page->path, currentPage == "pasterPiece" ? Args{stickerType} : Args{}, pageState);
  }
};
SCREEN(Mall, MallCtrl, "Assets/MorvaneRes/Game/UI/Scene/Store/Mall.prefab");

LABELS({"honorStore", "honour store"}, {"menuScript/item", "goods"},
       {"menuScript/pasterPiece", "stickers for fragments"},
       {"menuScript/playerPiece", "players for fragments"}, {"priceBtn", "buy"}, {"Mall", ""},
       {"ItemMall", "goods"});

ROLES({"ItemMall/priceBtn", mainActionRole});

}  // namespace
}  // namespace club::store
