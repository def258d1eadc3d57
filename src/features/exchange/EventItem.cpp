// Describes an event item, and tells the player where to get it.
#include "core/Lang.h"
#include "game/Screens.h"
#include "game/items/ItemBox.h"
#include "host/Labels.h"
#include "tessel/BaseCtrl.h"
#include "tessel/dialog/DialogView.h"

namespace club::exchange {
namespace {

struct EventItemView : DialogView {
  Ui<BackButton> btnClose{this, "btnClose"};
  Ui<Text> title{this, "title"}, name{this, "name"}, desc{this, "desc"}, access{this, "access"};
  Ui<ItemBox> box{this, "box"};
};

struct EventItemCtrl : CtrlOf<EventItemView> {
  void refresh() override {
    const GameItem item = GameItem::fromArgument(EventItemDetail.read(args));
    view->title->set(trans("newYearExchange_title"));
    view->name->set(item.getName());
    view->desc->set(item.getDesc());
    view->access->set(item.row["access"]);
    view->box->initView(item, {.isNamedBeside = true, .showsCount = false, .opensDetails = false});
  }
};
SCREEN(EventItemDetail, EventItemCtrl,
       "Assets/MorvaneRes/Game/UI/Scene/Activties/WorldBossActivity/ExchangeItemDetail.prefab");

LABELS({"ExchangeItemDetail", "item details"}, {"ExchangeItemDetail/access", "source: #"});

}  // namespace
}  // namespace club::exchange
