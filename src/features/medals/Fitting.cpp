// The dialogs in which the player puts a badge on a card, takes it off, or looks at a badge
#include "core/Lang.h"
#include "features/medals/Medals.h"
#include "game/Screens.h"
#include "host/Labels.h"
#include "tessel/BaseCtrl.h"
#include "tessel/control/PickList.h"
#include "tessel/dialog/DialogView.h"

namespace club::medals {
namespace {

struct MedalEquipPageView : DialogView {
  Ui<BackButton> btnClose{this, "btnClose"};
  Ui<PickList<MedalRow>> medals{this, "medals", ListLayout{.view = {420, 420}, .cell = {130, 150}}};
  Ui<Node> info{this, "info"};
  Ui<MedalView> medal{info, "medal"};
  Ui<VmButton> btnEquip{info, "btnEquip"};
  Ui<Text> equipText{btnEquip, "equipText"};
};

struct MedalEquipPageCtrl : CtrlOf<MedalEquipPageView> {
  Value wornMedal;

  void init() override {
    view->medals->onSelectionChange = [this](const Value& medal) {
      showMedal(medal.isAbsent() ? wornMedal : medal);
    };
    view->btnEquip->onClick([this] { run(view->medals->hasSelection() ? putOn() : takeOff()); });
  }
  void refresh() override {
    const auto [position, pcid] = MedalFitting.read(args);
    wornMedal = medalOnCard(pcid, position);
    std::vector<Value> medals = medalsInBag();
    std::erase_if(medals, [slot = position](const Value& record) {
      return Medal{record}.row()["medalType"].toint() != slot;
    });
    view->medals->refresh(medals);
  }

  void showMedal(const Value& record) {
    view->info->show(record.isRecord());
    if (!record.isRecord()) return;
    view->medal->initView({record});
    view->equipText->set(trans(view->medals->hasSelection() ? "equip" : "unload"));
  }

  Task<> putOn() {
    const auto [position, pcid] = MedalFitting.read(args);
    const Reply reply = co_await medalEquip(view->medals->selectedItem()["pmid"], pcid, position);
    if (reply.success) view->close();
  }
  Task<> takeOff() {
    const auto [position, pcid] = MedalFitting.read(args);
    const Reply reply = co_await medalSingleUnload(pcid, wornMedal["pmid"]);
    if (reply.success) view->close();
  }
};

SCREEN(MedalFitting, MedalEquipPageCtrl,
       "Assets/MorvaneRes/Game/UI/Scene/Medal/Prefab/MedalEquipPage.prefab");

struct MedalDetailView : DialogView {
  Ui<BackButton> btnClose{this, "btnClose"};
  Ui<MedalView> medal{this, "medal"};
};

struct MedalDetailCtrl : CtrlOf<MedalDetailView> {
  void refresh() override { view->medal->initView({GameItem::fromArgument(MedalDetail.read(args)).record}); }
};

SCREEN(MedalDetail, MedalDetailCtrl, "Assets/MorvaneRes/Game/UI/Scene/Medal/Prefab/MedalDetail.prefab");

LABELS({"MedalEquipPage/medals", "badges"}, {"MedalEquipPage/info", "selected badge"},
       {"MedalDetail", "badge"}, {"MedalEquipPage", "select a badge"});

ROLES({"MedalEquipPage/medals", optionsRole});

}  // namespace
}  // namespace club::medals
