// Moments that a mode remembers, as its matches and its buildings take their time.
//
//   state.set("restUntil", club.now() + rest);
//   if (timeLeft(club, state, "restUntil") > 0) throw Refused{"Your team needs a break."};
#pragma once

#include <string>

#include "trial/SampleAccount.h"

namespace club {

// 0 once it has come, and where there is none
double timeLeft(const SampleAccount& club, const Value& record, const std::string& moment);

// From now on, if there is none yet
double timeSince(const SampleAccount& club, const Value& record, const std::string& moment);

// Which day it is, counted from 1970: days begin at the same moment for all clubs.
double dayNumber(const SampleAccount& club);

// Until the next day, week or whatever takes so long begins, for all clubs at once
double untilNext(double length, const SampleAccount& club);

}  // namespace club
