// Countdowns in real time:
//
//   run.set("arrives", endTimeAfter(run["remainTime"]));  // when the reply arrives
//   whileShown.run(countDown(run["arrives"], [this](double left) { time->set(convertSecondToTime(left)); }));
#pragma once

#include <functional>
#include <memory>

#include "host/Owner.h"

namespace club {

class Timer {
 public:
  // `secondsLeft` can be negative in the last call.
  using Update = std::function<void(double secondsLeft)>;
  using Finished = std::function<void(bool isDestroyed)>;

  Timer() = default;
  Timer(Owner& owner, double time, Update update, Finished onFinished = {});
  Timer& operator=(Timer&& next) noexcept {
    destroy();
    state_ = std::move(next.state_);
    return *this;
  }

  void destroy() {
    if (state_) state_->isDestroyed = true;
  }

 private:
  struct State {
    double secondsLeft;
    bool isDestroyed = false;
  };
  std::shared_ptr<State> state_;

  static Task<> tick(std::shared_ptr<State> state, Update update, Finished onFinished);
};

// Returns the end time in seconds since the game started, or an absent value if `secondsLeft` is absent
Value endTimeAfter(const Value& secondsLeft);

inline constexpr double minRetryDelay = 5;  // in seconds; prevents a flood of requests
// Returns when to ask the server again, or an absent value if `secondsLeft` isn't positive
Value refreshTimeAfter(const Value& secondsLeft);
double secondsUntil(const Value& end);

Task<> countDown(Value end, std::function<void(double secondsLeft)> show);

}  // namespace club
