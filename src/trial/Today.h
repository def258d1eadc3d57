// What a club has done today, and how much of it a day allows.
#pragma once

#include "trial/TrialClub.h"

namespace club {

// A record for whatever can be done so many times a day. It is empty again after midnight.
Value today(const TrialClub& club);

// How often a request has succeeded, in all or since midnight
double totalCount(const TrialClub& club, const char* path);
double countToday(const TrialClub& club, const char* path);

// What the manager's VIP level allows: a column of the table `VIP`, such as "buyEnergy"
double privilege(const TrialClub& club, const char* name);

}  // namespace club
