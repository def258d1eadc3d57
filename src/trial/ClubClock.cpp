#include "trial/ClubClock.h"

#include <algorithm>
#include <cmath>

#include "libs/Durations.h"
#include "libs/LocalDay.h"

namespace club {
namespace {

constexpr double longestAbsence = 35 * secondsPerDay;
constexpr double shortestVisit =
    5 * secondsPerMinute;  // dates that leap one after the other sooner are one day

double nowAt(double date, double lastDate, double lastNow) {
  const double day = localDayOf(date), lastDay = localDayOf(lastDate);
  // Without a battery each start may say the same date, and is a day of its own. An hour that is set back is none.
  if (day == lastDay && (date >= lastDate || lastNow == lastDate))
    return std::max(lastNow, date + (lastNow - lastDate));

  const double nextDay = startOfLocalDay(localDayOf(lastNow - shortestVisit) + 1);
  const bool goesOn = lastDate < date && date <= lastDate + longestAbsence,
             isBelieved = goesOn || date <= lastNow + longestAbsence;
  if (isBelieved && date >= std::max(lastNow, nextDay)) return date;
  if (goesOn) return std::max(lastNow, date + (localDayOf(lastNow) - lastDay) * secondsPerDay);
  // It has leapt. The next day begins, or has just begun so: then only its hour may be another.
  return nextDay > lastNow ? nextDay : std::max(lastNow, nextDay + (date - startOfLocalDay(day)));
}

}  // namespace

Value clockAt(double date, const Value& last) {
  return {{"date", date},
          {"now", last.isRecord() ? nowAt(date, last["date"].num(), last["now"].num()) : date}};
}

}  // namespace club
