// What time it is for a club. It goes by the computer's date, which may be wrong: without a battery it says 1970, and a
// slip of the hand makes it next year.
//
// The club's time is the computer's date where that lies ahead. Else it goes on as the date does, so that it never goes
// back, and each new date is a new day. Where the date leaps, back or by more than five weeks, it's the next day, and no
// more than that until the date has gone on from there.
#pragma once

#include "libs/Value.h"

namespace club {

inline constexpr const char* clockKept = "clock";  // where a club's state has it

// {date, now}: what the computer says, in seconds since 1970, and what time it is then for the club
Value clockAt(double date, const Value& last);

}  // namespace club
