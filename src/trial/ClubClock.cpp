#include "trial/ClubClock.h"

#include <algorithm>

#include "libs/Durations.h"

namespace club {
namespace {

constexpr double longestAbsence = 30 * aDay;  // what leaps further may be wrong

}  // namespace

ClubClock ClubClock::at(double says) const {
  const double passed = says - now();
  if (now() == 0) return {.date = says};  // it begins
  if (passed > longestAbsence) return {.date = says, .leap = leap + passed};
  if (passed >= 0) return {.date = says, .leap = std::max(leap, passed)};
  if (-passed <= leap) return {.date = says, .leap = leap + passed};
  const bool goesOn = date <= says && says <= date + longestAbsence;
  return {.date = says, .ahead = goesOn ? ahead : -passed, .leap = leap};
}

ClubClock clockFrom(const Value& kept) {
  return {.date = kept["date"].num(), .ahead = kept["ahead"].num(), .leap = kept["leap"].num()};
}

Value toKeep(const ClubClock& clock) {
  return {{"date", clock.date}, {"ahead", clock.ahead}, {"leap", clock.leap}};
}

}  // namespace club
