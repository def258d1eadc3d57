// What time it is for a club. It goes by the computer's date, which may be wrong: without a battery it says 1970, and a
// slip of the hand makes it next year.
//
// The club's time never goes back, and each new date is a new day. It is the computer's date where that lies ahead, and
// else goes on as the date does. A date that leaps, back or by more than five weeks, is the next day and no more:
//
//   the computer says   3 May 12:00   1970         3 May 12:01   4 May 12:00   6 May 12:00
//   for the club it is  3 May 12:00   4 May 00:00  4 May 12:01   5 May 12:00   6 May 12:00
#pragma once

#include "libs/Value.h"

namespace club {

inline constexpr const char* clockKey = "clock";  // where a club's state has it

// {date, now}: what the computer says, in seconds since 1970, and what time it is then for the club
Value clockAt(double date, const Value& last);

}  // namespace club
