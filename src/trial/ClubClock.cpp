#include "trial/ClubClock.h"

#include <algorithm>
#include <cmath>

#include "libs/Durations.h"
#include "libs/LocalDay.h"

namespace club {
namespace {

constexpr double longestAbsence = 35 * secondsPerDay;
constexpr double minSecondsBetweenDateJumps = 5 * secondsPerMinute;

double nowAt(double date, double lastDate, double lastNow) {
  const double day = localDayNumber(date), lastDay = localDayNumber(lastDate);
  // An earlier time can mean a new day, because some computers start with the same wrong date every day.
  if (day == lastDay && (date >= lastDate || lastNow == lastDate))
    return std::max(lastNow, date + (lastNow - lastDate));

  const double nextDay = startOfLocalDay(localDayNumber(lastNow - minSecondsBetweenDateJumps) + 1);
  const bool hasAdvancedNormally = lastDate < date && date <= lastDate + longestAbsence,
             isPlausible = hasAdvancedNormally || date <= lastNow + longestAbsence;
  if (isPlausible && date >= std::max(lastNow, nextDay)) return date;
  if (hasAdvancedNormally)
    return std::max(lastNow, date + (localDayNumber(lastNow) - lastDay) * secondsPerDay);
  // A jump of the date starts a new day, unless a new day has just started.
  return nextDay > lastNow ? nextDay : std::max(lastNow, nextDay + (date - startOfLocalDay(day)));
}

}  // namespace

Value clubClockAt(double date, const Value& lastClock) {
  return {
      {"date", date},
      {"now", lastClock.isRecord() ? nowAt(date, lastClock["date"].num(), lastClock["now"].num()) : date}};
}

}  // namespace club
