// The club's time. It follows the computer's date, which may be wrong: a computer without a clock battery
// starts in 1970, and a user may set a wrong year by mistake.
//
// The club's time never goes back. If the date jumps back, or ahead by more than five weeks, the club's next
// day starts. If the date is corrected within a few minutes, only the hour changes. From then on, the club
// stays ahead of the date until the player is away long enough for the date to catch up:
//
//   the computer's date   3 May 12:00   1970         3 May 12:01   4 May 12:00   6 May 12:00
//   the club's time       3 May 12:00   4 May 00:00  4 May 12:01   5 May 12:00   6 May 12:00
#pragma once

#include "libs/Value.h"

namespace club {

inline constexpr const char* clockKey = "clock";

// Returns {date, now}: the computer's date and the club's time, in seconds since 1970. `last` is the previous
// result.
Value clubClockAt(double date, const Value& last);

}  // namespace club
