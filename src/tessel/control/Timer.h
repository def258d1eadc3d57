// Counts down in real time, and reports the remaining time every second.
//
//   left = Timer(*this, model.secondsLeft(), [this](double s) { secondsLeft->set(convertSecondToTime(s)); },
//                [this](bool stopped) { if (!stopped) clickRefresh(); });
//
// Once its owner, here `*this`, has been destroyed, the timer calls neither function.
//
// Servers send the remaining seconds. Convert them to an end time when the reply arrives:
//
//   run.set("arrives", endTimeAfter(run["remainTime"]));
//   whileShown.run(countDown(run["arrives"], [this](double left) { time->set(convertSecondToTime(left)); }));
#pragma once

#include <functional>
#include <memory>

#include "host/Owner.h"

namespace club {

class Timer {
 public:
  // Called immediately and then every second. The last `left` is 0 or slightly less.
  using Update = std::function<void(double left)>;
  // Called with true if the timer was stopped by `destroy`, or with false one second after the time ran out
  using Finished = std::function<void(bool destroyed)>;

  Timer() = default;
  Timer(Owner& owner, double time, Update update, Finished onFinished = {});
  Timer& operator=(Timer&& next) noexcept {
    destroy();
    state_ = std::move(next.state_);
    return *this;
  }

  double getTime() const { return state_ ? state_->left : 0; }
  void setTime(double time) {
    if (state_) state_->left = time;
  }
  void destroy() {
    if (state_) state_->destroyed = true;
  }

 private:
  struct State {
    double left;
    bool destroyed = false;
  };
  std::shared_ptr<State> state_;

  static Task<> tick(std::shared_ptr<State> state, Update update, Finished onFinished);
};

// Returns the end time in seconds since the game started, or an absent value if `secondsLeft` is absent
Value endTimeAfter(const Value& secondsLeft);

// Returns the time at which a view should ask the server again, or an absent value if `secondsLeft` is 0.
// `minRetryDelay` prevents a flood of requests if the server's clock is slightly behind.
inline constexpr double minRetryDelay = 5;
Value retryTimeAfter(const Value& secondsLeft);
double secondsUntil(const Value& end);

Task<> countDown(Value end, std::function<void(double left)> show);

}  // namespace club
