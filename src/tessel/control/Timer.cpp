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
  double last = hostTime().unscaled;
  do {
    state->left -= hostTime().unscaled - last;
    last = hostTime().unscaled;
    if (update) update(state->left);
    state->left = std::max(0.0, state->left);
    co_await seconds(1);
  } while (!state->destroyed && state->left > 0);
  if (onFinished) onFinished(state->destroyed);
}

Value endTimeAfter(const Value& secondsLeft) {
  return secondsLeft.isAbsent() ? Value() : Value(hostTime().unscaled + secondsLeft.num());
}

Value retryTimeAfter(const Value& secondsLeft) {
  return secondsLeft.num() > 0 ? endTimeAfter(std::max(secondsLeft.num(), minRetryDelay)) : Value();
}

double secondsUntil(const Value& end) { return std::max(0.0, end.num() - hostTime().unscaled); }

Task<> countDown(Value end, std::function<void(double)> show) {
  for (; secondsUntil(end) > 0; co_await nextFrame()) show(std::ceil(secondsUntil(end)));
  show(0);
}

}  // namespace club
