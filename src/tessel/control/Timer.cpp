#include "tessel/control/Timer.h"

#include <algorithm>
#include <cmath>

#include "host/Time.h"

namespace club {

Timer::Timer(Owner& owner, double time, Update update, Finished onFinished)
    : state_(std::make_shared<State>(time)) {
  owner.run(tick(state_, std::move(update), std::move(onFinished)));
}

Task<> Timer::tick(std::shared_ptr<State> state, Update update, Finished onFinished) {
  double last = hostTime().realTime;
  do {
    state->secondsLeft -= hostTime().realTime - last;
    last = hostTime().realTime;
    if (update) update(state->secondsLeft);
    state->secondsLeft = std::max(0.0, state->secondsLeft);
    co_await seconds(1);
  } while (!state->isDestroyed && state->secondsLeft > 0);
  if (onFinished) onFinished(state->isDestroyed);
}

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
