// Ways to what is on for new players. Only one edition has any.
#pragma once

#include "core/EventSystem.h"
#include "tessel/View.h"

namespace club::home {

// `sevenDayShow` has changed among the stored flags: the last gift has been taken.
inline constexpr Event<> RefreshHomeEnterBtnState{"RefreshHomeEnterBtnState"};

struct EnterBtnGroup : View {
  virtual void showEvents() {}  // as the last home event tells
};

}  // namespace club::home
