// The daily sign-in, which opens after the login
#include "features/login/SignPlateView.h"
#include "game/Screens.h"
#include "game/account/SignInCalendar.h"
#include "host/Labels.h"
#include "tessel/BaseCtrl.h"
#include "tessel/dialog/DialogView.h"

namespace club::login {
namespace {

struct SignBoard : DialogView {
  Ui<SignInCalendar> calendar{this, "calendar"};
  Ui<BackButton> btnClose{this, "btnClose"};
};

struct SignPlateCtrl : CtrlOf<SignBoard> {
  SignPlateCtrl() { dialogStatus.closesOnOutsideTouch = false; }

  void refresh() override { view->calendar->initView({SignPlate.read(args)}); }
  void onEnterScene() override {
    whileShown.on(SignDay_Change, [this] { close(); });
  }
};

SCREEN(SignPlate, SignPlateCtrl, "Assets/MorvaneRes/Game/UI/Scene/Activties/Calendar/CalendarBoard.prefab");

}  // namespace

REGISTER_VIEW(SignPlateView, "ui/scene/loginPlate/SignPlateView", "");

LABELS({"CalendarBoard", "daily reward"});

}  // namespace club::login
