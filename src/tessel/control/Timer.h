// Counts down by real time, once a second.
//
//   left = Timer(*this, model.secondsLeft(), [this](double s) { secondsLeft->set(convertSecondToTime(s)); },
//                [this](bool stopped) { if (!stopped) clickRefresh(); });
//
// It ends with its owner, and then calls nothing.
//
// A server tells the seconds that are left of something. As soon as they arrive they become its end, which
// any number of views may count down to, now or later:
//
//   run.set("arrives", endOf(run["remainTime"]));
//   shown.run(countDown(run["arrives"], [this](double left) { time->set(convertSecondToTime(left)); }));
#pragma once

#include <functional>
#include <memory>

#include "host/Owner.h"

namespace club {

class Timer {
 public:
  using Update = std::function<void(double left)>;  // at once, then every second; the last time 0 or less
  using Finished = std::function<void(bool destroyed)>;  // a second after the end

  Timer() = default;
  Timer(Owner& owner, double time, Update update, Finished over = {});
  Timer& operator=(Timer&& next) noexcept {  // ends the one before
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

// By a clock that starts with the game; absent if there are no seconds
Value endAfter(const Value& secondsLeft);

// For whoever asks the server again at the end. It may be a moment behind and say that a little is left, so a
// few seconds pass in any case. With 0 it says that nothing will come: there is no end to wait for.
inline constexpr double minRetryDelay = 5;
Value endAfterRetry(const Value& secondsLeft);
double secondsUntil(const Value& end);  // 0 once it has come, and where there is no end

// Shows whole seconds frame by frame, the last of them until it is over, and then 0: there the task ends.
Task<> countDown(Value end, std::function<void(double left)> show);

}  // namespace club
