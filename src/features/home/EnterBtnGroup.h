// Lets an edition of the game add its own buttons to the home screen.
#pragma once

#include "tessel/View.h"

namespace club::home {

struct EnterBtnGroup : View {
  virtual void onHomeEventsLoaded() {}
};

}  // namespace club::home
