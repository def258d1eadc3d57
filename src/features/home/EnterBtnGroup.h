// Ways to what is on for new players. Only one edition has any.
#pragma once

#include "tessel/View.h"

namespace club::home {

struct EnterBtnGroup : View {
  virtual void showEvents() {}  // as the last home event tells
};

}  // namespace club::home
