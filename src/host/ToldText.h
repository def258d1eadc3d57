// What needs more words where a screen is read than where it is seen, such as the time on a small clock:
//
//   Ui<ToldText> ends{this, "the round ends in"};
//   ends->set(convertSecondToTime(left));
//
// Like a `Told` (`Words.h`) it is only there to be read, and no prefab has it. What it stands for is left out.
#pragma once

#include "host/Graphics.h"

namespace club {

struct ToldText : Text {};

}  // namespace club
