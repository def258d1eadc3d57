// Buttons for new players' events. Only one edition has them.
#pragma once

#include "core/EventSystem.h"
#include "tessel/View.h"

namespace club::home {

// Sent when the player has collected the last gift
inline constexpr Event<> RefreshHomeEnterBtnState{"RefreshHomeEnterBtnState"};

struct EnterBtnGroup : View {
  virtual void showEvents() {}
};

}  // namespace club::home
