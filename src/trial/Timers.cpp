#include "trial/Timers.h"

#include <algorithm>
#include <cmath>

#include "libs/Durations.h"
#include "libs/LocalDay.h"

namespace club {

double secondsLeft(const TrialClub& club, const Value& record, const std::string& key) {
  constexpr double maxSeconds = 7 * secondsPerDay;
  const double seconds = record[key].num() - club.now();
  return seconds <= maxSeconds ? std::max(0.0, seconds) : 0;
}

void ensureStartTime(const TrialClub& club, const Value& record, const std::string& key) {
  if (!record.has(key) || record[key].num() > club.now()) record.set(key, club.now());
}

double secondsSince(const TrialClub& club, const Value& record, const std::string& key) {
  ensureStartTime(club, record, key);
  return club.now() - record[key].num();
}

double dayNumber(const TrialClub& club) { return localDayNumber(club.now()); }

double daysSince(const TrialClub& club, const Value& record, const std::string& key) {
  return dayNumber(club) - localDayNumber(club.now() - secondsSince(club, record, key));
}

double periodNumber(int days, const TrialClub& club) { return std::floor(dayNumber(club) / days); }

double secondsUntilNextPeriod(int days, const TrialClub& club) {
  return startOfLocalDay((periodNumber(days, club) + 1) * days) - club.now();
}

}  // namespace club
