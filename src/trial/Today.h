// Counts what the player has done today, and knows how much his VIP level allows per day.
#pragma once

#include "trial/TrialClub.h"

namespace club {

// Returns the mode's own record of what the player has done today. It is cleared at midnight. Missing fields
// are copied from `initial`. No other file may use the same `mode`.
Value today(const TrialClub& club, const char* mode, const Value& initial = Value::record());

// The part of the club's state that counts the player's requests by path
inline constexpr const char* actionCountsKey = "deeds";
double totalActionCount(const TrialClub& club, const char* path);
double actionCountToday(const TrialClub& club, const char* path);

// Returns a limit for the player's VIP level. `name` is a column of the table `VIP`, such as "buyEnergy".
double privilege(const TrialClub& club, const char* name);

}  // namespace club
