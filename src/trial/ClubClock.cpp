#include "trial/ClubClock.h"

#include <algorithm>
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

  // A date far ahead may be wrong, but not if the computer still has it on the next day.
  const bool hasAdvancedNormally = 0 <= change && change <= longestAbsence,
             isNextDay = hasAdvancedNormally && localDayNumber(date) > localDayNumber(lastDate);
  if (lastNow <= date && (date <= lastNow + longestAbsence || isNextDay)) return date;

  // Keeps a lead of whole days, which a wrong date has caused. A shorter lead shrinks at half speed.
  if (hasAdvancedNormally)
    return std::max(lastNow + change / 2, date + std::round(lead / secondsPerDay) * secondsPerDay);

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
