// Moments that a mode remembers, as its matches and its buildings take their time. The device's date may have
// been wrong when one was noted: then nothing waits for longer than it would have, and nothing lies in the
// future that has been.
//
//   state.set("restUntil", club.now() + rest);
//   if (timeLeft(club, state, "restUntil", rest) > 0) throw Refused{"Your team needs a break."};
#pragma once

#include <string>

#include "trial/SampleAccount.h"

namespace club {

// 0 once it has come, and where there is none. `longest` is how far away it was at first.
double timeLeft(const SampleAccount& club, const Value& record, const std::string& moment, double longest);

// From now on, if there is none yet.
double timeSince(const SampleAccount& club, const Value& record, const std::string& moment);

// Time that pays as it goes by, such as that on a place of the ladder: so much since `moment` isn't paid yet. Whatever
// the computer has said, it's paid once: who was paid for days that haven't come waits for them.
//
//   state.add("paidAt", anHour);  // an hour is paid
//   leaveUnpaid(club, state, "paidAt");                   // the rest, as he was away for too long
double unpaidTime(const SampleAccount& club, const Value& record, const std::string& moment);
void leaveUnpaid(const SampleAccount& club, const Value& record, const std::string& moment);

// Until the next day, week or whatever takes so long begins, for all clubs at once
double untilNext(double length, const SampleAccount& club);

}  // namespace club
