// Text that only the terminal shows:
//
//   Ui<TerminalOnlyText> ends{this, "the round ends in"};
//   ends->set(formatTimeWithDays(left));
#pragma once

#include "host/Graphics.h"

namespace club {

struct TerminalOnlyText : Text {};

}  // namespace club
