// Text that only the terminal shows. The graphics say the same in another form, such as a small clock:
//
//   Ui<ToldText> ends{this, "the round ends in"};
//   ends->set(convertSecondToTime(left));
//
// To hide the graphical form in the terminal, label it with `hiddenLabel` (`Labels.h`).
#pragma once

#include "host/Graphics.h"

namespace club {

struct ToldText : Text {};

}  // namespace club
