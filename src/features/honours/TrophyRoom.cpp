// The player's trophies. Three of them can be displayed in the profile.
#include "core/Lang.h"
#include "features/honours/Honours.h"
#include "game/Screens.h"
#include "host/Labels.h"
#include "tessel/BaseCtrl.h"
#include "tessel/Popups.h"
#include "tessel/control/ListView.h"
#include "tessel/dialog/DialogView.h"

namespace club::honours {
namespace {

struct TrophyRow : VmButton {
  Ui<Image> icon{this, "icon"};
  Ui<Text> title{this, "title"}, desc{this, "desc"}, effort{this, "effort"}, date{this, "date"};
  Ui<Node> displayed{this, "displayed"};

  void initView(const Honour& trophy) {
    const Value row = trophy.row();
    icon->sprite = trophy.icon();
    title->set(row["name"]);
    desc->set(row["desc"]);
    effort->set(row["honorPoint"]);
    date->set(trophy.date());
    displayed->show(isTrophyOnDisplay(trophy.id()));
  }
};

struct RoomView : DialogView {
  Ui<BackButton> closeBtn{this, "closeBtn"};
  Ui<ListView<TrophyRow, Honour>> trophies{this, "trophies",
                                           ListLayout{.view = {900, 480}, .cell = {900, 120}}};
  Ui<Text> count{this, "count"}, collected{this, "collected"};
  Ui<Image> countBar{this, "countBar"};

  void initView(const Honours& honours) {
    const std::vector<Honour> all = honours.trophies();
    count->set(std::to_string(all.size()) + " / " + std::to_string(Honours::totalCount()));
    countBar->fill = static_cast<double>(all.size()) / static_cast<double>(Honours::totalCount());
    collected->set(trans("honor_palace_collectionDegree_1", honours.percentage()));
    trophies->replace(all);
  }
};

struct RoomCtrl : CtrlOf<RoomView> {
  int slot = 0;  // the profile slot to fill; 0 to only view the trophies

  RoomCtrl() { dialogStatus.closesOnOutsideTouch = false; }
  Task<> requestData() override { co_await ensureOwnHonoursLoaded(); }

  void init() override {
    view->trophies->fill = [this](TrophyRow& row, const Honour& trophy) {
      row.onClickIf([this] { return slot != 0; }, [this, trophy] { run(choose(trophy)); });
    };
  }
  void refresh() override {
    slot = TrophyRoom.read(args);
    view->initView(Honours::own());
  }
  void onEnterScene() override {
    whileShown.on(HonoursChanged, [this] { view->initView(Honours::own()); });
  }

  Task<> choose(Honour trophy) {
    if (isTrophyOnDisplay(trophy.id())) {
      showToast("honor_palace_tip_1");
      co_return;
    }
    const std::string question = trans("honor_palace_tip", trophy.row()["name"]);
    if (co_await askToConfirm("pd_honor_btn", question)) co_await useHonor(trophy.id(), slot);
  }
};
SCREEN(TrophyRoom, RoomCtrl, "Assets/MorvaneRes/Game/UI/Scene/HonorPalace/TrophyRoom.prefab");

LABELS({"TrophyRoomCtrl", "trophies"}, {"TrophyRoom/count", "trophies"});

ICON_LABELS({"displayed", "(on display)"});

}  // namespace
}  // namespace club::honours
