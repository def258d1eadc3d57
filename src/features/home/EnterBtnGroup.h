// Lets an edition of the game add its own buttons to the home screen.
#pragma once

#include "core/EventSystem.h"
#include "tessel/View.h"

namespace club::home {

// Sent when all first-week gifts have been collected
inline constexpr Event<> RefreshHomeEnterBtnState{"RefreshHomeEnterBtnState"};

struct EnterBtnGroup : View {
  virtual void onHomeEventsLoaded() {}
};

}  // namespace club::home
