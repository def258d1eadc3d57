#include "tessel/control/Timer.h"

#include <algorithm>
#include <cmath>

#include "host/Time.h"

namespace club {

Value endTimeAfter(const Value& secondsLeft) {
  return secondsLeft.isAbsent() ? Value() : Value(hostTime().realTime + secondsLeft.num());
}

Value refreshTimeAfter(const Value& secondsLeft) {
  return secondsLeft.num() > 0 ? endTimeAfter(std::max(secondsLeft.num(), minRetryDelay)) : Value();
}

double secondsUntil(const Value& end) { return std::max(0.0, end.num() - hostTime().realTime); }

Task<> countDown(Value end, std::function<void(double)> show) {
  for (; secondsUntil(end) > 0; co_await nextFrame()) show(std::ceil(secondsUntil(end)));
  show(0);
}

}  // namespace club
