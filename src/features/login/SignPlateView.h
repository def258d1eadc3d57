// A sign-in calendar that other screens can contain. Nothing opens it yet.
#pragma once

#include "core/Callback.h"
#include "game/account/SignInCalendar.h"

namespace club::login {

struct SignPlateView : View {
  Ui<VmButton> clickArea{this, "clickArea"};
  Ui<SignInCalendar> signView{this, "signView"};
  Callback<> clickBack;

  void start() override {
    clickArea->onClick([this] { clickBack(); });
  }
};

}  // namespace club::login
