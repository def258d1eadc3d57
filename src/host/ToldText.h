// A text for players who read the screen instead of seeing it, such as the time on a small clock:
//
//   Ui<ToldText> ends{this, "the round ends in"};
//   ends->set(convertSecondToTime(left));
//
// Prefabs don't contain a `ToldText`, like a `TerminalText` (`Labels.h`). Hide the explained object with
// `hiddenLabel`.
#pragma once

#include "host/Graphics.h"

namespace club {

struct ToldText : Text {};

}  // namespace club
