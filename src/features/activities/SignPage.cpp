// The daily sign-in on the page of activities
#include "features/activities/Kinds.h"
#include "game/account/SignInCalendar.h"
#include "tessel/BaseCtrl.h"

namespace club::activities {
namespace {

struct SignPageView : View {
  Ui<SignInCalendar> calendar{this, "calendar"};
};

struct SignPageCtrl : CtrlOf<SignPageView> {
  void refresh() override { view->calendar->initView({pages::Sign.read(args)}); }
};
SCREEN(pages::Sign, SignPageCtrl, "Assets/MorvaneRes/Game/UI/Scene/Activties/Calendar/CalendarPage.prefab");

}  // namespace
}  // namespace club::activities
