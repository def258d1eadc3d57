// Countdowns in real time:
//
//   run.set("arrives", endTimeAfter(run["remainTime"]));  // when the reply arrives
//   whileShown.run(countDown(run["arrives"], [this](double left) { time->set(formatTimeWithDays(left)); }));
#pragma once

#include <functional>

#include "host/Task.h"
#include "libs/Value.h"

namespace club {

// Returns the end time in seconds since the game started, or an absent value if `secondsLeft` is absent
Value endTimeAfter(const Value& secondsLeft);

inline constexpr double minRetryDelay = 5;  // in seconds; prevents a flood of requests
// Returns when to ask the server again, or an absent value if `secondsLeft` isn't positive
Value refreshTimeAfter(const Value& secondsLeft);
double secondsUntil(const Value& end);

Task<> countDown(Value end, std::function<void(double secondsLeft)> show);

}  // namespace club
