// Counts down by real time, once a second.
//
//   left = Timer(*this, model.secondsLeft(), [this](double s) { timeLeft->set(convertSecondToTime(s)); },
//                [this](bool stopped) { if (!stopped) clickRefresh(); });
//
// It ends with its owner, and then calls nothing. For a label that moves with every frame, and a record that
// remembers the time left, there is `countDown`.
#pragma once

#include <functional>
#include <memory>
#include <string>

#include "host/Owner.h"

namespace club {

class Timer {
 public:
  using Update = std::function<void(double left)>;   // at once, then every second; the last time 0 or less
  using Over = std::function<void(bool destroyed)>;  // a second after the end

  Timer() = default;
  Timer(Owner& owner, double time, Update update, Over over = {});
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

  static Task<> tick(std::shared_ptr<State> state, Update update, Over over);
};

// Counts a field of a record down to 0 by real time, frame by frame. `show` gets the seconds left.
Task<> countDown(Value record, std::string field, std::function<void(double left)> show);

}  // namespace club
