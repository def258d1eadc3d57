// Founds a club with nothing but a name.
#include "host/Controls.h"
#include "tessel/Api.h"
#include "tessel/BaseCtrl.h"
#include "tessel/dialog/DialogView.h"
#include "tessel/requests/Login.h"
#include "ui/home/Home.h"
#include "ui/login/Login.h"
#include "ui/login/LoginModel.h"

namespace club {
namespace {

struct CreateRoleView : DialogView {
  Ui<InputField> roleName{this, "roleName"};
  Ui<VmButton> createBtn{this, "createBtn"};
};

struct CreateRoleCtrl : CtrlOf<CreateRoleView> {
  CreateRoleCtrl() { dialogStatus = {.touchClose = false, .withShadow = false}; }

  void init() override {
    view->createBtn->onClick([this] { run(create()); });
  }

  // A refused request ends the task here and leaves the screen as it is, so the button can be
  // pressed again with another name. On success the new token has to be set before the change to
  // Home, or requests made from there would go out without it.
  Task<> create() {
    const Reply created =
        co_await req::create(LoginModel::getAccount()["aid"], view->roleName->text(), firstTeam);
    if (!created.success) co_return;
    api().setToken(created.val["token"]);
    change(Home);
  }
};

SCREEN(CreateRole, CreateRoleCtrl, "Assets/MorvaneRes/Game/UI/Scene/Login/CreateRoleView.prefab");

}  // namespace
}  // namespace club
