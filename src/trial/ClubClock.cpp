#include "trial/ClubClock.h"

#include <algorithm>
#include <cmath>

#include "libs/Durations.h"
#include "libs/LocalDay.h"

namespace club {
namespace {

constexpr double longestAbsence = 35 * secondsPerDay;
// A second jump of the date within this time doesn't start another day.
constexpr double minSecondsBetweenDateJumps = 5 * secondsPerMinute;

double nowAt(double date, double lastDate, double lastNow) {
  const double day = localDayNumber(date), lastDay = localDayNumber(lastDate);
  // If the hour is set back, the day continues. But if the date was already wrong, an earlier hour means a
  // new day, because a computer without a clock battery may start at the same time every day.
  if (day == lastDay && (date >= lastDate || lastNow == lastDate))
    return std::max(lastNow, date + (lastNow - lastDate));

  const double nextDay = startOfLocalDay(localDayNumber(lastNow - minSecondsBetweenDateJumps) + 1);
  const bool hasAdvancedNormally = lastDate < date && date <= lastDate + longestAbsence,
             isPlausible = hasAdvancedNormally || date <= lastNow + longestAbsence;
  if (isPlausible && date >= std::max(lastNow, nextDay)) return date;
  if (hasAdvancedNormally)
    return std::max(lastNow, date + (localDayNumber(lastNow) - lastDay) * secondsPerDay);
  // The date has jumped. This starts the next day, unless an earlier jump has just started one. In that case,
  // only the hour changes.
  return nextDay > lastNow ? nextDay : std::max(lastNow, nextDay + (date - startOfLocalDay(day)));
}

}  // namespace

Value clubClockAt(double date, const Value& last) {
  return {{"date", date},
          {"now", last.isRecord() ? nowAt(date, last["date"].num(), last["now"].num()) : date}};
}

}  // namespace club
