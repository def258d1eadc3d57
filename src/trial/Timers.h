// Moments that a mode remembers, as its matches and its buildings take their time.
//
//   state.set("restUntil", club.now() + rest);
//   if (secondsLeft(club, state, "restUntil") > 0) throw Refused{"Your team needs a break."};
#pragma once

#include <string>

#include "trial/TrialClub.h"

namespace club {

// 0 once it has come, and where there is none
double secondsLeft(const TrialClub& club, const Value& record, const std::string& key);

// From now on, if there is none yet
double secondsSinceStarted(const TrialClub& club, const Value& record, const std::string& key);

// Which day it is, counted from 1970. The server's day begins at midnight where the player lives, as meals are served
// at the player's local time. Whatever comes once a day goes by this number.
double dayNumber(const TrialClub& club);

// How many midnights have passed since a moment. Counts from now on if the record has no such moment.
double daysSince(const TrialClub& club, const Value& record, const std::string& key);

// Offers and seasons last several days, and begin at midnight: which of them is on, and how long it still lasts
double periodNumber(int days, const TrialClub& club);
double secondsUntilNextPeriod(int days, const TrialClub& club);
inline double secondsUntilTomorrow(const TrialClub& club) { return secondsUntilNextPeriod(1, club); }

}  // namespace club
