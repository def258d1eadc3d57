// Measures the time until or since a moment that is saved with the club:
//
//   state.set("restUntil", club.now() + rest);
//   if (secondsLeft(club, state, "restUntil") > 0) throw Refused{"Your team needs a break."};
#pragma once

#include <string>

#include "trial/TrialClub.h"

namespace club {

// Returns 0 if the moment has passed or is more than a week ahead. No wait is so long, but clubs from earlier
// versions of the game may contain wrong times.
double secondsLeft(const TrialClub& club, const Value& record, const std::string& key);

// Stores the current time if the record has no start time yet, or if its start time is in the future.
void ensureStartTime(const TrialClub& club, const Value& record, const std::string& key);
// Calls `ensureStartTime` first.
double secondsSince(const TrialClub& club, const Value& record, const std::string& key);

// Returns the number of days since 1970. Days begin at local midnight.
double dayNumber(const TrialClub& club);

// Like `secondsSince`, but counts midnights
double daysSince(const TrialClub& club, const Value& record, const std::string& key);

// Returns the number of whole periods of `days` days since 1970.
double periodNumber(int days, const TrialClub& club);
double secondsUntilNextPeriod(int days, const TrialClub& club);
inline double secondsUntilTomorrow(const TrialClub& club) { return secondsUntilNextPeriod(1, club); }

}  // namespace club
