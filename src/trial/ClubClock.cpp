#include "trial/ClubClock.h"

#include <algorithm>

#include "libs/Durations.h"

namespace club {
namespace {

constexpr double longestAbsence = 30 * aDay;  // what leaps further may be wrong
constexpr double shortest = 10 * aMinute;  // of visits: who was there for less may come from one wrong date
                                           // to the next
constexpr double untilSettled = aDay;

// What the next one says of date, lead and leap
ClubClock next(const ClubClock& last, double says) {
  const double passed = says - last.now();
  if (last.now() == 0) return {.date = says};  // it begins
  const bool hasStayed = last.now() - last.since >= shortest;
  if (passed > longestAbsence || (passed >= 0 && !hasStayed))
    return {.date = says, .leap = last.leap + passed};
  if (passed >= 0) return {.date = says, .leap = std::max(last.leap, passed)};
  if (-passed <= last.leap) return {.date = says, .leap = last.leap + passed};
  const bool goesOn = last.date <= says && says <= last.date + longestAbsence;
  return {.date = says, .ahead = goesOn ? last.ahead : -passed, .leap = last.leap};
}

}  // namespace

bool ClubClock::isInDoubt() const { return now() < was && now() < back + untilSettled; }

ClubClock ClubClock::at(double says) const {
  ClubClock clock = next(*this, says);
  const bool comesBack = clock.now() < now();
  clock.since = comesBack || clock.now() - now() >= shortest ? clock.now() : since;
  clock.was = comesBack ? std::max(now(), isInDoubt() ? was : 0) : was;
  clock.back = comesBack ? clock.now() : back;
  return clock;
}

ClubClock clockFrom(const Value& kept) {
  return {.date = kept["date"].num(),
          .ahead = kept["ahead"].num(),
          .leap = kept["leap"].num(),
          .since = kept["since"].num(),
          .was = kept["was"].num(),
          .back = kept["back"].num()};
}

Value toKeep(const ClubClock& clock) {
  return {{"date", clock.date},   {"ahead", clock.ahead}, {"leap", clock.leap},
          {"since", clock.since}, {"was", clock.was},     {"back", clock.back}};
}

}  // namespace club
