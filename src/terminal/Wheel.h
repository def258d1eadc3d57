// Distinguishes a mouse wheel from a touchpad. Each notch of a wheel turns a page. A swipe on a touchpad sends up to a
// thousand notches, but turns only one page.
#pragma once

#include <algorithm>
#include <cstdlib>
#include <utility>

#include "host/Time.h"

namespace club::terminal {

class Wheel {
 public:
  void turn(int notches) { notches_ += notches; }  // negative: back

  // Returns how many pages to turn since the last call.
  int takePages() {
    const int notches = std::exchange(notches_, 0), direction = notches < 0 ? -1 : 1;
    if (notches == 0) return 0;
    const double time = hostTime().realTime, pause = time - std::exchange(turnedAt_, time);
    const bool isReversed = std::exchange(direction_, direction) != direction;
    if (isReversed || pause > maxPauseInSwipe) {
      surplus_ = std::min<double>(std::abs(notches), maxSurplus), wasFastAt_ = -timeToSlowDown;
      return direction;
    }
    surplus_ = std::max(0.0, surplus_ + std::abs(notches) - pause * notchesPerSecond);
    if (surplus_ > maxSurplus) surplus_ = maxSurplus, wasFastAt_ = time;
    return time < wasFastAt_ + timeToSlowDown ? 0 : notches;
  }

 private:
  static constexpr double notchesPerSecond = 20, maxSurplus = 2;  // of a mouse wheel
  // In seconds. The last notches of a swipe arrive slowly.
  static constexpr double maxPauseInSwipe = 0.3, timeToSlowDown = 0.9;
  int notches_ = 0, direction_ = 0;
  double turnedAt_ = -maxPauseInSwipe, wasFastAt_ = -timeToSlowDown;
  double surplus_ = 0;  // notches that a mouse wheel wouldn't have sent
};

}  // namespace club::terminal
