// The club's actions today, and their daily limits
#pragma once

#include "trial/TrialClub.h"

namespace club {

// Returns a record for everything that has a daily limit. The record is empty again after midnight.
Value today(const TrialClub& club);

// Returns how often a request has succeeded, ever or since midnight
double totalRequestCount(const TrialClub& club, const char* path);
double requestCountToday(const TrialClub& club, const char* path);

// Returns a limit for the player's VIP level from a column of the table `VIP`, such as "buyEnergy"
double privilege(const TrialClub& club, const char* name);

}  // namespace club
