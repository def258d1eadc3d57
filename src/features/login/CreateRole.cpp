// Asks a new manager for his name.
#include "features/login/GameEntry.h"
#include "features/login/Login.h"
#include "game/club/ClubName.h"
#include "host/Controls.h"
#include "host/Labels.h"
#include "tessel/BaseCtrl.h"
#include "tessel/dialog/DialogView.h"

namespace club::login {
namespace {

struct CreateRoleView : DialogView {
  Ui<InputField> roleName{this, "roleName", InputField::Plain, maxClubNameLength};
  Ui<VmButton> createBtn{this, "createBtn"};
};

struct CreateRoleCtrl : CtrlOf<CreateRoleView> {
  CreateRoleCtrl() { dialogStatus = {.closesOnOutsideTouch = false, .withShadow = false}; }

  void init() override {
    view->createBtn->onClick([this] { enterGame(sanitizedClubName(view->roleName->text())); });
  }
};

SCREEN(CreateRole, CreateRoleCtrl, "Assets/MorvaneRes/Game/UI/Scene/Login/CreateRoleView.prefab");

LABELS({"roleName", "your name"}, {"CreateRoleView", "your name"});

}  // namespace
}  // namespace club::login
