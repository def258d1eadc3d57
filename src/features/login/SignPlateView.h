// The calendar within an area that tells when it is touched, for editions whose plate has no buttons.
#pragma once

#include "core/Callback.h"
#include "features/activities/SignCalendar.h"

namespace club::login {

struct SignPlateView : View {
  Ui<VmButton> clickArea{this, "clickArea"};
  Ui<activities::SignCalendar> signView{this, "signView"};
  Callback<> clickBack;

  void start() override {
    clickArea->onClick([this] { clickBack(); });
  }
};

}  // namespace club::login
