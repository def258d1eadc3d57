// Text that only the terminal shows, such as the time on a small clock:
//
//   Ui<ToldText> ends{this, "the round ends in"};
//   ends->set(convertSecondToTime(left));
//
// Use `hiddenLabel` (`Labels.h`) to hide the object that this text describes.
#pragma once

#include "host/Graphics.h"

namespace club {

struct ToldText : Text {};

}  // namespace club
