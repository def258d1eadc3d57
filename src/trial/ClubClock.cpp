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

double nowAfterNormalAbsence(double date, double lastDate, double lastNow) {
  // A date far ahead is right if the computer still has it on the next day.
  if (lastNow < date && localDayNumber(lastDate) < localDayNumber(date)) return date;
  // Keeps a lead of whole days, which a wrong date has caused. Any other lead shrinks at half speed.
  const double leadDays = std::floor((lastNow - lastDate + longestCorrection) / secondsPerDay),
               now = date + leadDays * secondsPerDay;
  return now < lastNow ? lastNow + (date - lastDate) / 2 : now;
}

double nowAfterJump(double date, double lastDate, double lastNow) {
  const bool isBackAtRightDate = lastNow <= date && date <= lastNow + longestAbsence;
  if (isBackAtRightDate) return date;
  // Some computers start with the same wrong date every day.
  const bool hasRestartedAtWrongDate =
      lastNow - lastDate > secondsPerDay && lastDate - secondsPerDay < date && date < lastDate;
  const bool isFarAhead = date > lastDate + longestAbsence;
  return hasRestartedAtWrongDate || isFarAhead ? sameTimeOnNextDay(date, lastNow) : lastNow;
}

double nowAt(double date, double lastDate, double lastNow) {
  const double change = date - lastDate;
  if (-longestCorrection <= change && change < 0) return lastNow;
  return 0 <= change && change <= longestAbsence ? nowAfterNormalAbsence(date, lastDate, lastNow)
                                                 : nowAfterJump(date, lastDate, lastNow);
}

}  // namespace

Value clubClockAt(double date, const Value& lastClock) {
  return {
      {"date", date},
      {"now", lastClock.isRecord() ? nowAt(date, lastClock["date"].num(), lastClock["now"].num()) : date}};
}

}  // namespace club
