// Measures the time until or since a moment saved with the club. Also counts days, for daily limits, and
// longer periods, such as weeks.
//
//   state.set("restUntil", club.now() + rest);
//   if (secondsLeft(club, state, "restUntil") > 0) throw Refused{"Your team needs a break."};
#pragma once

#include <string>

#include "trial/TrialClub.h"

namespace club {

double secondsLeft(const TrialClub& club, const Value& record, const std::string& key);

// If the record has no start time yet, stores the current time and returns 0
double secondsSince(const TrialClub& club, const Value& record, const std::string& key);

// Returns the number of days since 1970. All daily limits use it. Days begin at the player's local midnight,
// because some daily tasks depend on local mealtimes.
double dayNumber(const TrialClub& club);

// Counts the midnights since a stored time. Stores the current time if there is none.
double daysSince(const TrialClub& club, const Value& record, const std::string& key);

// Returns how many periods of `days` days have ended since 1970. Offers that last several days change when a
// period ends, at midnight.
double periodNumber(int days, const TrialClub& club);
double secondsUntilNextPeriod(int days, const TrialClub& club);
inline double secondsUntilTomorrow(const TrialClub& club) { return secondsUntilNextPeriod(1, club); }

}  // namespace club
