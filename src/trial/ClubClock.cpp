#include "trial/ClubClock.h"

#include <cmath>

#include "libs/Durations.h"
#include "libs/LocalDay.h"

namespace club {
namespace {

constexpr double longestAbsence = 180 * secondsPerDay;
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
  // While the player plays, time runs at full speed, because the client's countdowns do.
  const double elapsed = date - lastDate;
  return now < lastNow ? lastNow + (elapsed < secondsPerHour ? elapsed : elapsed / 2) : now;
}

double nowAfterJump(double date, const Value& lastClock) {
  const double lastDate = lastClock["date"].num(), lastNow = lastClock["now"].num();
  const bool isBackAtRightDate = lastNow <= date && date <= lastNow + longestAbsence;
  if (isBackAtRightDate) return date;
  // Some computers start with the same wrong date every day.
  const bool hasRestartedAtWrongDate = lastClock.has("setBackTo") && date < lastDate &&
                                       lastNow - lastDate > secondsPerDay &&
                                       std::abs(date - lastClock["setBackTo"].num()) < secondsPerHour;
  const bool isFarAhead = date > lastDate + longestAbsence;
  return hasRestartedAtWrongDate || isFarAhead ? sameTimeOnNextDay(date, lastNow) : lastNow;
}

double nowAt(double date, const Value& lastClock) {
  const double lastDate = lastClock["date"].num(), lastNow = lastClock["now"].num(), change = date - lastDate;
  if (-longestCorrection <= change && change < 0) return lastNow;
  return 0 <= change && change <= longestAbsence ? nowAfterNormalAbsence(date, lastDate, lastNow)
                                                 : nowAfterJump(date, lastClock);
}

}  // namespace

Value clubClockAt(double date, const Value& lastClock) {
  if (!lastClock.isRecord()) return {{"date", date}, {"now", date}};
  const double change = date - lastClock["date"].num();
  Value setBackTo = lastClock["setBackTo"];
  if (change < -longestCorrection) setBackTo = date;
  if (change > longestAbsence) setBackTo = {};  // the computer has found the right date again
  return {{"date", date}, {"now", nowAt(date, lastClock)}, {"setBackTo", setBackTo}};
}

}  // namespace club
