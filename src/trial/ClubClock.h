// What time it is for a club. It goes by the computer's date, which may be wrong at a start and right a minute
// later: without a battery it says 1970, and a slip of the hand makes it next year.
//
// A date that lies behind the club's time is wrong: this goes on from where it was, until the date has caught up.
// Only by as much as it has leapt ahead before may the date come back, as it's the leap that was wrong then. Or it was
// an absence, and the date is wrong now: that shows within a day, and until then nothing is settled.
//
//   clock = clock.at(host.time.epoch);
//   const double restUntil = clock.now() + rest;
#pragma once

#include "libs/Value.h"

namespace club {

struct ClubClock {
  double date = 0;   // what the computer said last, in seconds since 1970
  double ahead = 0;  // of this is the club
  double leap = 0;   // so far the date may come back
  double since = 0;  // when it leapt last
  double was = 0;    // it before it came back last,
  double back = 0;   // to this moment

  double now() const { return date + ahead; }
  bool isInDoubt() const;
  double earliest() const { return now() - leap; }  // it may be
  ClubClock at(double says) const;
};

inline constexpr const char* clockKept = "clock";  // where a club's state has it

ClubClock clockFrom(const Value& kept);
Value toKeep(const ClubClock& clock);

}  // namespace club
