// Shows the possible contents of an envelope.
#include "game/Screens.h"
#include "game/items/RewardRow.h"
#include "host/Labels.h"
#include "tessel/BaseCtrl.h"
#include "tessel/dialog/DialogView.h"

namespace club {
namespace {

struct CrusadeMailDetailView : DialogView {
  Ui<BackButton> btnClose{this, "btnClose"};
  Ui<Text> title{this, "title"}, desc{this, "desc"};
  Ui<Node> content{this, "content"};
};

struct CrusadeMailDetailCtrl : CtrlOf<CrusadeMailDetailView> {
  void refresh() override {
    const GameItem envelope = GameItem::fromArgument(Envelope.read(args));
    view->title->set(envelope.getName());
    view->desc->set(envelope.getDesc());
    const Value items = Value::list();
    for (const Value& id : envelope.record["id"].items()) items.push({{"id", id}});
    showRewards(*view->content, {{"item", items}}, {.box = {.showsName = true, .showsCount = false}});
  }
};

SCREEN(Envelope, CrusadeMailDetailCtrl, "Assets/MorvaneRes/Game/UI/Scene/Crusade/CrusadeMailDetail.prefab");

LABELS({"CrusadeMailDetail", "envelope"});

}  // namespace
}  // namespace club
