#pragma once

#include "trial/TrialClub.h"

namespace club {

// Returns the record in which modes count what the player has done today. It is cleared at midnight.
Value today(const TrialClub& club);

double totalActionCount(const TrialClub& club, const char* path);
double actionCountToday(const TrialClub& club, const char* path);

// Returns a limit for the player's VIP level. `name` is a column of the table `VIP`, such as "buyEnergy".
double privilege(const TrialClub& club, const char* name);

}  // namespace club
