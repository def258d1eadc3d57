// The login is still to be written. Until then its screen is empty, so that what leads here arrives.
#include "ui/login/Login.h"

#include "tessel/BaseCtrl.h"

namespace club {
namespace {

struct LoginView : View {};

struct LoginCtrl : CtrlOf<LoginView> {};

SCREEN(Login, LoginCtrl, "Assets/MorvaneRes/Game/UI/Scene/Login/Login.prefab");

}  // namespace
}  // namespace club
