// Knows whether the player meant his last press, an Enter or a click. Only then may it pay or decide something. The
// second half of a double press isn't meant for the page that the first half has opened, and a key can be held down by
// accident. The player always means a typed line.
#pragma once

#include "host/Time.h"

namespace club::terminal {

class LastPress {
 public:
  void record(bool isTyped) {  // call this for each press, whatever it does
    isRepeated_ = !isTyped && isWithin(0.4), isTyped_ = isTyped;
    at_ = hostTime().realTime;
  }
  bool isRepeated() const { return isRepeated_; }
  // A key that is held down repeats at least ten times a second after the first, longer delay.
  bool mayBeHeldDown() const { return !isTyped_ && !isRepeated_ && isWithin(0.2); }

 private:
  double at_ = -1;  // in seconds
  bool isTyped_ = false, isRepeated_ = false;

  bool isWithin(double seconds) const { return hostTime().realTime < at_ + seconds; }
};

}  // namespace club::terminal
