// Text that only the terminal shows, such as the time on a small clock:
//
//   Ui<ToldText> ends{this, "the round ends in"};
//   ends->set(convertSecondToTime(left));
//
// Hide the object that it describes with `hiddenLabel` (`Labels.h`).
#pragma once

#include "host/Graphics.h"

namespace club {

struct ToldText : Text {};

}  // namespace club
