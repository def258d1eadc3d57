#include "trial/ClubClock.h"

#include <cmath>

#include "libs/Durations.h"
#include "libs/LocalDay.h"

namespace club {
namespace {

constexpr double longestAbsence = 35 * secondsPerDay;
constexpr double longestCorrection = 10 * secondsPerMinute;

double sameTimeOnNextDay(double date, double lastNow) {
  return startOfLocalDay(localDayNumber(lastNow) + 1) + (date - startOfLocalDay(localDayNumber(date)));
}

double nowAt(double date, double lastDate, double lastNow) {
  const double change = date - lastDate, lead = lastNow - lastDate;
  if (-longestCorrection <= change && change < 0) return lastNow;

  if (0 <= change && change <= longestAbsence) {
    // A date far ahead is right if the computer still has it on the next day.
    if (lastNow < date && localDayNumber(lastDate) < localDayNumber(date)) return date;
    // Keeps a lead of whole days, which a wrong date has caused. Any other lead shrinks at half speed.
    const double leadDays = std::floor((lead + longestCorrection) / secondsPerDay),
                 now = date + leadDays * secondsPerDay;
    return now < lastNow ? lastNow + change / 2 : now;
  }

  if (lastNow <= date && date <= lastNow + longestAbsence) return date;
  // Some computers start with the same wrong date every day.
  const bool hasRestartedAtWrongDate = lead > secondsPerDay && -secondsPerDay < change && change < 0;
  return hasRestartedAtWrongDate || change > longestAbsence ? sameTimeOnNextDay(date, lastNow) : lastNow;
}

}  // namespace

Value clubClockAt(double date, const Value& lastClock) {
  return {
      {"date", date},
      {"now", lastClock.isRecord() ? nowAt(date, lastClock["date"].num(), lastClock["now"].num()) : date}};
}

}  // namespace club
