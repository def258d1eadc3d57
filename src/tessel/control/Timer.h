// Counts down once a second, in real time.
//
//   left = Timer(*this, model.secondsLeft(), [this](double s) { secondsLeft->set(convertSecondToTime(s)); },
//                [this](bool stopped) { if (!stopped) clickRefresh(); });
//
// The timer ends with its owner, and then calls nothing.
//
// Servers send the remaining seconds. Convert them to an end time when the reply arrives. Then any number of
// views can count down to the same end, at any time:
//
//   run.set("arrives", endAfter(run["remainTime"]));
//   whileShown.run(countDown(run["arrives"], [this](double left) { time->set(convertSecondToTime(left)); }));
#pragma once

#include <functional>
#include <memory>

#include "host/Owner.h"

namespace club {

class Timer {
 public:
  // Called at once and then every second; the last time with 0 or less
  using Update = std::function<void(double left)>;
  using Finished = std::function<void(bool destroyed)>;  // called a second after the end

  Timer() = default;
  Timer(Owner& owner, double time, Update update, Finished over = {});
  Timer& operator=(Timer&& next) noexcept {  // stops the old timer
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

  static Task<> tick(std::shared_ptr<State> state, Update update, Finished over);
};

// The end time, in seconds since the game started; absent if `secondsLeft` is absent
Value endAfter(const Value& secondsLeft);

// The end time for views that ask the server again at the end. The server's clock may be slightly behind, and
// report a tiny rest each time, so this allows at least five seconds. Returns absent for 0, which means that
// nothing follows.
inline constexpr double minRetryDelay = 5;
Value endAfterRetry(const Value& secondsLeft);
double secondsUntil(const Value& end);  // 0 if the end has passed, or if there is none

// Calls `show` in every frame with the remaining seconds, rounded up, and at the end with 0.
Task<> countDown(Value end, std::function<void(double left)> show);

}  // namespace club
