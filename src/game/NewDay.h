// A new day has begun on the server. A page that counts what is left of a day asks again:
//
//   void onEnterScene() override { shown.on(NewDay, [this] { askAgain(*this); }); }
#pragma once

#include "core/EventSystem.h"

namespace club {

class BaseCtrl;

inline constexpr Event<> NewDay{"NewDay"};

// As if it had just been entered, with what was chosen there
void askAgain(BaseCtrl& ctrl);

}  // namespace club
