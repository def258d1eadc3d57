// A text for players who read the screen instead of seeing it, such as the time on a small clock:
//
//   Ui<ToldText> ends{this, "the round ends in"};
//   ends->set(convertSecondToTime(left));
//
// Like a `TerminalText` (`Labels.h`), a `ToldText` isn't part of any prefab. Hide the explained object with
// `hiddenLabel`.
#pragma once

#include "host/Graphics.h"

namespace club {

struct ToldText : Text {};

}  // namespace club
