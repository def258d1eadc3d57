// The bag: items, equipment, equipment fragments and stickers, with a filter for equipment
#include <algorithm>

#include "core/Lang.h"
#include "core/TableConstants.h"
#include "game/Screens.h"
#include "game/account/Stock.h"
#include "game/bars/InfoBar.h"
#include "game/items/ItemBox.h"
#include "game/redDot/RedDot.h"
#include "game/requests/Store.h"
#include "host/Labels.h"
#include "tessel/BaseCtrl.h"
#include "tessel/control/ButtonGroup.h"
#include "tessel/control/Choices.h"
#include "tessel/control/ListView.h"
#include "tessel/control/SortBar.h"
#include "tessel/dialog/DialogView.h"

namespace club::bag {
namespace {

struct Shelf {
  const char* tag;
  std::vector<const char*> goods;
  const char* kind;  // field that the player can sort by, besides quality; "" if the order is fixed
  bool filters = false;
};
const Shelf shelves[] = {{"item", {"item", "redPacket"}, "baseID"},
                         {"equip", {"eqs"}, "type", true},
                         {"equipPiece", {"equipPiece"}, "type", true},
                         {"paster", {"paster"}, ""}};

const Shelf& shelfOf(const std::string& tag) {
  const auto* found = std::ranges::find(shelves, tag, &Shelf::tag);
  return found == std::end(shelves) ? shelves[0] : *found;
}

const struct {
  const char* name;
  std::vector<int> types;
} kinds[] = {{"itemList_clothKindItem", {KindId::CLOTH, KindId::GEAR}},
             {"itemList_foodKindItem", {KindId::FOOD}},
             {"itemList_shoeKindItem", {KindId::SHOE}},
             {"itemList_badgeKindItem", {KindId::BADGE}}};

// `chosen` contains indexes into `kinds`. An empty list matches all items.
bool isOfKind(const GameItem& item, const Value& chosen) {
  return chosen.size() == 0 || std::ranges::any_of(chosen.elements(), [&](const Value& place) {
           return std::ranges::count(kinds[place.toint()].types, item.row["type"].toint()) > 0;
         });
}

// ---- Contents of a tab ----

const Stock& stockOf(std::string_view goods) {
  return goods == "item"         ? static_cast<const Stock&>(ItemsMapModel)
         : goods == "redPacket"  ? RedPacketMapModel
         : goods == "eqs"        ? EquipsMapModel
         : goods == "equipPiece" ? static_cast<const Stock&>(EquipPieceMapModel)
                                 : CardPastersMapModel;
}

void order(std::vector<GameItem>& goods, const Shelf& shelf, const SortOrder& sorting) {
  const auto by = [&](auto key, bool falls) {
    std::ranges::stable_sort(goods, [=](const GameItem& a, const GameItem& b) {
      return falls ? key(b) < key(a) : key(a) < key(b);
    });
  };
  const auto quality = [](const GameItem& item) { return item.getQuality(); };
  const auto number = [](const char* field) {
    return [field](const GameItem& item) { return item.row[field].num(); };
  };
  // The sorts are stable, so the last one has the highest priority.
  if (!*shelf.kind) {
    by(number("ID"), false);
    by(quality, true);
    by(number("type"), true);
  } else if (sorting.by == "quality") {
    by(number(shelf.kind), false);
    by(quality, sorting.falls);
  } else {
    by(quality, true);
    by(number(shelf.kind), sorting.falls);
  }
}

std::vector<GameItem> goodsOn(const Shelf& shelf, const SortOrder& sorting, const Value& chosenKinds) {
  std::vector<GameItem> goods;
  for (const char* kind : shelf.goods)
    for (const auto& [id, record] : stockOf(kind).getMap().entries()) {
      const GameItem item = GameItem::owned(kind, id);
      if (item.count != 0 && item.exists() && (!shelf.filters || isOfKind(item, chosenKinds)))
        goods.push_back(item);
    }
  order(goods, shelf, sorting);
  return goods;
}

// ---- The filter ----

inline constexpr Dialog<void(Value kinds)> KindFilter{"ui/scene/itemList/ItemFilterView"};
inline constexpr Event<Value> KindsChosen{"ItemList_KindsChosen"};

struct ItemFilterView : DialogView {
  Ui<BackButton> btnClose{this, "btnClose"};
  Ui<Choices> kindButtonArea{this, "kindButtonArea"};
  Ui<VmButton> btnConfirm{this, "btnConfirm"}, btnReset{this, "btnReset"};
};

struct ItemFilterCtrl : CtrlOf<ItemFilterView> {
  void init() override {
    view->btnConfirm->onClick([this] {
      send(KindsChosen, view->kindButtonArea->chosen());
      view->close();
    });
    view->btnReset->onClick([this] {
      showKinds({});
      send(KindsChosen, Value::list());
    });
  }
  void refresh() override { showKinds(KindFilter.read(args)); }

  void showKinds(const Value& chosen) {
    const Value names = Value::record();
    for (size_t index = 0; index < std::size(kinds); ++index)
      names.set(std::to_string(index), trans(kinds[index].name));
    view->kindButtonArea->initView(names, chosen);
  }
};

SCREEN(KindFilter, ItemFilterCtrl, "Assets/MorvaneRes/Game/UI/Scene/ItemList/ItemFilter.prefab");

// ---- The screen ----

struct ItemCell : View {
  Ui<ItemBox> box{this, "box"};
  Ui<Text> name{this, "name"}, count{this, "count"};
  Ui<VmButton> btnClick{this, "btnClick"};

  void initView(const GameItem& item) {
    box->initView(item, {.count = false, .detail = false});
    name->set(item.getName());
    count->set("x" + Value(item.count).text());
  }
};

struct BagView : View {
  Ui<InfoBar> infoBar{this, "infoBar"};
  Ui<ButtonGroup> menu{this, "menuButtonGroup", ButtonGroup::Names{"item", "equip", "equipPiece", "paster"}};
  Ui<RedDot> itemRedPoint{this, "itemRedPoint", Counters{"item"}};
  Ui<SortBar> sorts{this, "itemListSortView", SortBar::Names{"quality", "kind"}};
  Ui<VmButton> btnFilter{this, "btnFilter"};
  Ui<Text> txtFilter{btnFilter, "txtFilter"};
  Ui<ListView<ItemCell, GameItem>> goods{this, "goods", Cells{.view = {1000, 420}, .cell = {180, 130}}};
};

struct BagCtrl : CtrlOf<BagView> {
  std::string tab;
  SortOrder sorting;
  Value chosenKinds, selected;

  void init() override {
    for (const Shelf& shelf : shelves) view->menu->bindMenuItem(shelf.tag, [this, &shelf] { change(shelf); });
    view->sorts->changed = [this](const SortOrder& now) {
      sorting = now;
      showGoods();
    };
    view->btnFilter->onClick([this] { go(KindFilter, chosenKinds); });
    view->goods->fill = [this](ItemCell& cell, const GameItem& item) {
      cell.btnClick->onClick([this, item] { look(item); });
    };
  }

  void refresh() override {
    const Value last = savedStateOr({{"tab", "equip"}, {"sorting", SortOrder{"quality", false}}});
    tab = last["tab"].text();
    sorting = SortOrder::from(last["sorting"]);
    chosenKinds = last["kinds"].isList() ? last["kinds"] : Value::list();
    selected = last["selected"];
    view->menu->selectMenuItem(tab);
    view->sorts->choose(sorting, false);
    showGoods();
    goToSelected();
  }
  Value saveState() override {
    return {{"tab", tab}, {"sorting", sorting}, {"kinds", chosenKinds}, {"selected", selected}};
  }

  void onEnterScene() override {
    const auto changed = [this] { view->goods->replace(goodsOn(shelfOf(tab), sorting, chosenKinds)); };
    whileShown.on(ItemsMapModel.changed, changed);
    whileShown.on(EquipsMapModel.changed, changed);
    whileShown.on(EquipPieceMapModel.changed, changed);
    whileShown.on(CardPastersMapModel.touched, changed);
    whileShown.on(KindsChosen, [this](const Value& chosen) {
      if (chosen == chosenKinds) return;
      chosenKinds = chosen;
      showGoods();
    });
  }

  void change(const Shelf& shelf) {
    if (shelf.tag == tab) return;
    tab = shelf.tag;
    showGoods();
    if (tab == "item" && ReqEventModel::getInfo("item").num() > 0)
      run([]() -> Task<> { co_await req::viewItem(); });
  }

  void showGoods() {
    const Shelf& shelf = shelfOf(tab);
    view->sorts->show(*shelf.kind != '\0');
    view->btnFilter->show(shelf.filters);
    view->txtFilter->set(trans(chosenKinds.size() > 0 ? "pos_be_selected_title" : "itemList_kindFilter"));
    view->goods->refresh(goodsOn(shelf, sorting, chosenKinds));
  }

  void goToSelected() {
    const auto& goods = view->goods->items();
    const auto found =
        std::ranges::find(goods, selected.text(), [](const GameItem& item) { return item.id.text(); });
    if (found != goods.end()) view->goods->scrollToCellImmediate(static_cast<size_t>(found - goods.begin()));
  }

  void look(const GameItem& item) {
    selected = item.id;
    const bool opens = (item.kind == "item" && item.row["usage"].num() == 1) || item.kind == "redPacket";
    if (opens)
      go(GiftBox, item);
    else
      showDetail(item, true);
  }
};

REGISTER_VIEW(ItemCell, "", "Assets/MorvaneRes/Game/UI/Scene/ItemList/Item.prefab");
SCREEN(Bag, BagCtrl, "Assets/MorvaneRes/Game/UI/Scene/ItemList/ItemList.prefab");

LABELS({"ItemListMainCtrl", "bag"}, {"menuButtonGroup/item", "items"}, {"itemListSortView", "order"},
       {"itemListSortView/kind", "kind"}, {"menuButtonGroup/equip", "equipment"},
       {"menuButtonGroup/equipPiece", "equipment fragments"}, {"menuButtonGroup/paster", "stickers"});

ROLES({"ItemList/btnClick", mainActionRole});

}  // namespace
}  // namespace club::bag
