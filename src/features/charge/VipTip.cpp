// Tells the player that he has reached a new VIP level.
#include "core/Lang.h"
#include "game/Screens.h"
#include "host/Labels.h"
#include "tessel/BackButton.h"
#include "tessel/BaseCtrl.h"
#include "tessel/dialog/AnimatedDialog.h"

namespace club::charge {
namespace {

struct VipTipView : AnimatedDialog {
  Ui<Text> vipLevelTxt{this, "vipLevelTxt"};
  Ui<VmButton> confirmBtn{this, "confirmBtn"};
  Ui<BackButton> cancelBtn{this, "cancleBtn"};

  VipTipView() : AnimatedDialog("VIPTipAnimation", "VIPTipCloseAnimation") {}
};

struct VipTipCtrl : CtrlOf<VipTipView> {
  void init() override {
    view->confirmBtn->onClick([this] { close(true); });
  }
  void refresh() override { view->vipLevelTxt->set(trans("vip_tip_1", VipTip.read(args))); }
};

SCREEN(VipTip, VipTipCtrl, "Assets/MorvaneRes/Game/UI/Scene/Charge/VIPTip.prefab");

LABELS({"VIPTip", "new VIP level"}, {"VIPTip/confirmBtn", "see your privileges"},
       {"VIPTip/cancleBtn", "continue"});
ROLES({"VIPTip/cancleBtn", continueRole});

}  // namespace
}  // namespace club::charge
