// Two ways to log in: by e-mail, or through the publisher
#include "core/Edition.h"
#include "features/login/Login.h"
#include "features/login/LoginModel.h"
#include "features/login/Requests.h"
#include "host/Controls.h"
#include "host/Labels.h"
#include "tessel/BaseCtrl.h"
#include "tessel/dialog/DialogView.h"

namespace club::login {
namespace {

struct AccountView : DialogView {
  Ui<InputField> account{this, "account"}, password{this, "password", InputField::Password};
  Ui<VmButton> loginBtn{this, "loginBtn"};
  Ui<TerminalLabel> trialNotice{this, "Your club is only on this computer, so it needs no password."};

  AccountView() { trialNotice->show(Edition().isTrial); }
};

struct AccountCtrl : CtrlOf<AccountView> {
  AccountCtrl() { dialogStatus = {.closesOnOutsideTouch = false, .withShadow = false}; }

  void init() override {
    view->account->set(LoginModel::getAccount()["cuid"]);
    view->loginBtn->onClick([this] { run(login()); });
  }

  Task<> login() {
    const Reply reply = co_await eBind(view->account->text(), view->password->text());
    if (reply.success) close();
  }
};

struct SDKLoginView : View {
  Ui<VmButton> confirmBtn{this, "confirmBtn"};
  void start() override {
    confirmBtn->onClick([] { natevt().trig(native::SDK_Login); });
  }
};
REGISTER_VIEW(SDKLoginView, "ui/scene/login/SDKLoginView", "");

SCREEN(AccountLogin, AccountCtrl, "Assets/MorvaneRes/Game/UI/Scene/Login/AccountView.prefab");

LABELS({"AccountView", "log in"}, {"account", "account"}, {"password", "password"});

}  // namespace
}  // namespace club::login
