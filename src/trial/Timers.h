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
double secondsSince(const TrialClub& club, const Value& record, const std::string& key);

// Which day it is, counted from 1970: days begin at the same moment for all clubs.
double dayNumber(const TrialClub& club);

// Until the next day, week or whatever takes so long begins, for all clubs at once
double secondsUntilNext(double length, const TrialClub& club);

}  // namespace club
