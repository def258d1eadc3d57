// Measures the time until or since a moment that is saved with the club:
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

// Returns the number of days since 1970. Days begin at local midnight.
double dayNumber(const TrialClub& club);

// Like `secondsSince`, but counts midnights
double daysSince(const TrialClub& club, const Value& record, const std::string& key);

// Returns the number of whole periods of `days` days since 1970.
double periodNumber(int days, const TrialClub& club);
double secondsUntilNextPeriod(int days, const TrialClub& club);
inline double secondsUntilTomorrow(const TrialClub& club) { return secondsUntilNextPeriod(1, club); }

}  // namespace club
