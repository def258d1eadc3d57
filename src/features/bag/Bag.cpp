// The bag with the player's items, equipment and stickers
#include <algorithm>

#include "core/Lang.h"
#include "game/Screens.h"
#include "game/account/Stock.h"
#include "game/bars/InfoBar.h"
#include "game/card/CardPasterModel.h"
#include "game/items/ItemBox.h"
#include "game/items/Kinds.h"
#include "game/redDot/RedDot.h"
#include "host/ClarifiedText.h"
#include "host/Labels.h"
#include "rules/TableConstants.h"
#include "tessel/BaseCtrl.h"
#include "tessel/Request.h"
#include "tessel/control/ButtonGroup.h"
#include "tessel/control/Choices.h"
#include "tessel/control/ListView.h"
#include "tessel/control/SortBar.h"
#include "tessel/dialog/DialogView.h"

namespace club::bag {
namespace {

constexpr auto viewItem = Endpoint{"item/viewItem"}.asBackgroundAction();

struct Tab {
  const char* tag;
  std::vector<const char*> goods;
  const char* sortField;  // "" if the player can't change the order
  bool hasFilter = false;
};
const Tab tabs[] = {{"item", {"item", "redPacket"}, "baseID"},
                    {"equip", {"eqs"}, "type", true},
                    {"equipPiece", {"equipPiece"}, "type", true},
                    {"paster", {"paster"}, ""}};

const Tab& findTab(const std::string& tag) {
  const auto* found = std::ranges::find(tabs, tag, &Tab::tag);
  return found == std::end(tabs) ? tabs[0] : *found;
}

const struct {
  const char* name;
  std::vector<int> types;
} kinds[] = {{"itemList_clothKindItem", {KindId::CLOTH, KindId::GEAR}},
             {"itemList_foodKindItem", {KindId::FOOD}},
             {"itemList_shoeKindItem", {KindId::SHOE}},
             {"itemList_badgeKindItem", {KindId::BADGE}}};

// `chosenKinds` contains indexes into `kinds`.
bool isOfKind(const GameItem& item, const Value& chosenKinds) {
  return chosenKinds.size() == 0 || std::ranges::any_of(chosenKinds.elements(), [&](const Value& index) {
           return std::ranges::count(kinds[index.toint()].types, item.row["type"].toint()) > 0;
         });
}

// ---- Contents of a tab ----

void sortGoods(std::vector<GameItem>& goods, const Tab& tab, const SortOrder& sorting) {
  const auto sortBy = [&](auto key, bool isDescending) {
    std::ranges::stable_sort(goods, [=](const GameItem& a, const GameItem& b) {
      return isDescending ? key(b) < key(a) : key(a) < key(b);
    });
  };
  const auto quality = [](const GameItem& item) { return item.getQuality(); };
  const auto fieldValue = [](const char* field) {
    return [field](const GameItem& item) { return item.row[field].num(); };
  };
  // The sorts are stable, so the last one has the highest priority.
  if (!*tab.sortField) {
    sortBy(fieldValue("ID"), false);
    sortBy(quality, true);
    sortBy(fieldValue("type"), true);
  } else if (sorting.field == "quality") {
    sortBy(fieldValue(tab.sortField), false);
    sortBy(quality, sorting.isDescending);
  } else {
    sortBy(quality, true);
    sortBy(fieldValue(tab.sortField), sorting.isDescending);
  }
}

std::vector<GameItem> goodsIn(const Tab& tab, const SortOrder& sorting, const Value& chosenKinds) {
  std::vector<GameItem> goods;
  for (const char* kind : tab.goods)
    for (const auto& [id, record] : findKind(kind).stock->getMap().entries()) {
      const GameItem item = GameItem::owned(kind, id);
      if (item.count != 0 && item.exists() && (!tab.hasFilter || isOfKind(item, chosenKinds)))
        goods.push_back(item);
    }
  sortGoods(goods, tab, sorting);
  return goods;
}

// ---- The filter ----

constexpr Dialog<void(Value kinds)> KindFilter{"ui/scene/itemList/ItemFilterView"};
constexpr Event<Value> KindsChosen{"ItemList_KindsChosen"};

struct ItemFilterView : DialogView {
  Ui<BackButton> btnClose{this, "btnClose"};
  Ui<Choices> kindButtonArea{this, "kindButtonArea"};
  Ui<VmButton> btnConfirm{this, "btnConfirm"}, btnReset{this, "btnReset"};
};

struct ItemFilterCtrl : CtrlOf<ItemFilterView> {
  void init() override {
    view->btnConfirm->onClick([this] {
      send(KindsChosen, view->kindButtonArea->selectedKeys());
      view->close();
    });
    view->btnReset->onClick([this] {
      showKinds({});
      send(KindsChosen, Value::list());
    });
  }
  void refresh() override { showKinds(KindFilter.read(args)); }

  void showKinds(const Value& chosenKinds) {
    const Value names = Value::record();
    for (size_t index = 0; index < std::size(kinds); ++index)
      names.set(std::to_string(index), trans(kinds[index].name));
    view->kindButtonArea->initView(names, chosenKinds);
  }
};

SCREEN(KindFilter, ItemFilterCtrl, "Assets/MorvaneRes/Game/UI/Scene/ItemList/ItemFilter.prefab");

// ---- The screen ----

struct ItemCell : View {
  Ui<ItemBox> box{this, "box"};
  Ui<ClarifiedText> name{this, "name"};  // the picture of a sticker shows its type
  Ui<Text> count{this, "count"};
  Ui<TerminalLabel> canBeOpened{this, "(!)"};
  Ui<VmButton> btnClick{this, "btnClick"};

  void initView(const GameItem& item) {
    box->initView(item, {.isNamedBeside = true, .showsCount = false, .opensDetails = false});
    const int stickerType = item.kind == "paster" ? item.row["type"].toint() : 0;
    name->set(item.getName(), withStickerType(item.getName(), stickerType));
    count->setCount(item.count);
    canBeOpened->show(item.canBeOpened());
  }
};

struct BagView : View {
  Ui<InfoBar> infoBar{this, "infoBar"};
  Ui<ButtonGroup> menu{this, "menuButtonGroup",
                       ButtonGroup::Names{tabs[0].tag, tabs[1].tag, tabs[2].tag, tabs[3].tag}};
  Ui<RedDot> itemRedPoint{menu->button("item").get(), "itemRedPoint", AnyWaiting{"item"}};
  Ui<SortBar> sorts{this, "itemListSortView", SortBar::Names{"quality", "kind"}};
  Ui<VmButton> btnFilter{this, "btnFilter"};
  Ui<Text> txtFilter{btnFilter, "txtFilter"};
  Ui<ListView<ItemCell, GameItem>> goods{this, "goods", ListLayout{.view = {1000, 420}, .cell = {180, 130}}};
};

struct BagCtrl : CtrlOf<BagView> {
  std::string selectedTag;
  SortOrder sorting;
  Value chosenKinds, selectedId;

  void init() override {
    for (const Tab& tab : tabs) view->menu->bindMenuItem(tab.tag, [this, &tab] { openTab(tab); });
    view->sorts->onChange = [this](const SortOrder& newOrder) {
      sorting = newOrder;
      showGoods();
    };
    view->btnFilter->onClick([this] { go(KindFilter, chosenKinds); });
    view->goods->fill = [this](ItemCell& cell, const GameItem& item) {
      cell.btnClick->onClick([this, item] { openItem(item); });
    };
  }

  void refresh() override {
    const Value state = savedStateOr({{"tab", "equip"}, {"sorting", SortOrder{"quality", false}}});
    selectedTag = state["tab"].text();
    sorting = SortOrder::from(state["sorting"]);
    chosenKinds = state["kinds"].isList() ? state["kinds"] : Value::list();
    selectedId = state["selected"];
    view->menu->selectMenuItem(selectedTag);
    view->sorts->select(sorting, false);
    showGoods();
    goToSelected();
  }
  Value stateToSave() override {
    return {{"tab", selectedTag}, {"sorting", sorting}, {"kinds", chosenKinds}, {"selected", selectedId}};
  }

  void onEnterScene() override {
    const auto update = [this] { view->goods->replace(goodsIn(findTab(selectedTag), sorting, chosenKinds)); };
    whileShown.on(ItemsMapModel.changed, update);
    whileShown.on(EquipsMapModel.changed, update);
    whileShown.on(EquipPieceMapModel.changed, update);
    whileShown.on(CardPastersMapModel.changed, update);
    whileShown.on(KindsChosen, [this](const Value& newKinds) {
      if (newKinds == chosenKinds) return;
      chosenKinds = newKinds;
      showGoods();
    });
  }

  void openTab(const Tab& tab) {
    if (tab.tag == selectedTag) return;
    selectedTag = tab.tag;
    showGoods();
    if (selectedTag == "item" && ReqEventModel::getInfo("item").num() > 0)
      run([]() -> Task<> { co_await viewItem(); });
  }

  void showGoods() {
    const Tab& tab = findTab(selectedTag);
    view->sorts->show(*tab.sortField != '\0');
    view->btnFilter->show(tab.hasFilter);
    view->txtFilter->set(trans(chosenKinds.size() > 0 ? "pos_be_selected_title" : "itemList_kindFilter"));
    view->goods->refresh(goodsIn(tab, sorting, chosenKinds));
  }

  void goToSelected() {
    const auto& goods = view->goods->items();
    const auto found =
        std::ranges::find(goods, selectedId.text(), [](const GameItem& item) { return item.id.text(); });
    if (found != goods.end()) view->goods->scrollToCellImmediate(static_cast<size_t>(found - goods.begin()));
  }

  void openItem(const GameItem& item) {
    selectedId = item.id;
    if (item.canBeOpened() || item.kind == "redPacket")
      go(GiftBox, item);
    else
      showDetail(item, true);
  }
};

REGISTER_VIEW(ItemCell, "", "Assets/MorvaneRes/Game/UI/Scene/ItemList/Item.prefab");
SCREEN(Bag, BagCtrl, "Assets/MorvaneRes/Game/UI/Scene/ItemList/ItemList.prefab");

LABELS({"ItemListMainCtrl", "bag"}, {"menuButtonGroup/item", "items"}, {"itemListSortView", "order"},
       {"itemListSortView/kind", "kind"}, {"menuButtonGroup/equip", "equipment"},
       {"menuButtonGroup/equipPiece", "equipment fragments"}, {"menuButtonGroup/paster", "stickers"},
       {"ItemList/goods", "goods"});

ICON_LABELS({"itemListSortView/up", "(reversed)"}, {"itemListSortView/down", ""});

ROLES({"ItemList/btnClick", mainActionRole});

}  // namespace
}  // namespace club::bag
