// Shows the player's account id and ways to get help.
#include "features/support/Support.h"
#include "game/Screens.h"
#include "host/Labels.h"
#include "tessel/BaseCtrl.h"
#include "tessel/dialog/DialogView.h"

namespace club::support {
namespace {

struct SupportBoardView : DialogView {
  Ui<Text> accountId{this, "accountId"};
  Ui<VmButton> contactUsBtn{this, "contactUsBtn"};
  // These buttons do nothing yet.
  Ui<VmButton> dataTransferBtn{this, "dataTransferBtn"}, dataBindBtn{this, "dataBindBtn"};
  Ui<BackButton> closeBtn{this, "closeBtn"};
};

struct SupportBoardCtrl : CtrlOf<SupportBoardView> {
  void init() override {
    view->contactUsBtn->onClick([] { go(SupportMail); });
  }
  void refresh() override { view->accountId->set(SupportBoard.read(args)); }
};

SCREEN(SupportBoard, SupportBoardCtrl, "Assets/MorvaneRes/Game/UI/Scene/Login/SupportBoard.prefab");

LABELS({"contactUsBtn", "contact us"}, {"dataBindBtn", "link this account"},
       {"dataTransferBtn", "move to another phone"}, {"SupportBoard", "help"});

}  // namespace
}  // namespace club::support
