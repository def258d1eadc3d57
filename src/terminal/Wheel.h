// Distinguishes a mouse wheel from a touchpad. Each notch of a wheel turns a page. A swipe on a touchpad sends up to a
// thousand notches, but turns only one page.
#pragma once

#include <algorithm>
#include <utility>

#include "host/Time.h"

namespace club::terminal {

class Wheel {
 public:
  // Returns how many pages to turn. Call this once per frame with all new notches, because the game doesn't know when
  // each notch has arrived.
  int turn(int notchCount) {
    const double time = hostTime().realTime, pause = time - std::exchange(turnedAt_, time);
    const bool isFirstTurn = pause > maxPauseInSwipe;
    if (isFirstTurn) surplusNotches_ = 0, isSwiping_ = false;
    surplusNotches_ = std::max(0.0, surplusNotches_ - pause * notchesPerSecond) + notchCount;
    isSwiping_ |= surplusNotches_ > maxSurplusNotches;
    return isFirstTurn ? 1 : isSwiping_ ? 0 : notchCount;
  }

 private:
  static constexpr double notchesPerSecond = 20, maxSurplusNotches = 2;  // of a mouse wheel
  static constexpr double maxPauseInSwipe = 0.3;  // in seconds; the last notches of a swipe arrive slowly
  double turnedAt_ = -1;
  double surplusNotches_ = 0;  // more than a mouse wheel would have sent
  bool isSwiping_ = false;
};

}  // namespace club::terminal
