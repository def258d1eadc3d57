// Buttons for the events of new players. Only one edition has these buttons.
#pragma once

#include "core/EventSystem.h"
#include "tessel/View.h"

namespace club::home {

// Sent when the player has collected the last gift, which changes `sevenDayShow`
inline constexpr Event<> RefreshHomeEnterBtnState{"RefreshHomeEnterBtnState"};

struct EnterBtnGroup : View {
  virtual void showEvents() {}  // uses the latest home event
};

}  // namespace club::home
