// The club's time, which never goes back. If the computer's date goes back or jumps far ahead, the club's
// time advances by one day at most. A small correction of the computer's clock never starts a new day.
#pragma once

#include "libs/Value.h"

namespace club {

inline constexpr const char* clockKey = "clock";

// Returns {date, now, setBackTo} in seconds since 1970: the computer's date, the club's time, and the date to which the
// computer's clock was last set back. `lastClock` is the previous result.
Value clubClockAt(double date, const Value& lastClock);

}  // namespace club
