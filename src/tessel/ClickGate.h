// One gate for all buttons, so that one tap never reaches two of them, and none while a screen is on its way.
#pragma once

#include <cstdint>

#include "host/Task.h"

namespace club {

class ClickGate {
 public:
  bool open() const;  // from the second frame after the last click or change of screen
  void passed();
  void shut();               // until something passes again
  void pause();              // until he has seen what has come up: a double tap was meant for what led there
  void lock() { ++locks_; }  // `InputLock` does
  void unlock() { --locks_; }
  bool locked() const { return locks_ > 0; }

 private:
  int64_t frameCount_ = -1;
  double seenFrom_ = 0;  // seconds of real time
  int locks_ = 0;
};

ClickGate& clickGate();

// Nothing can be touched for a while, whatever becomes of the screen. After half a second he has seen that what
// lies under his finger has changed.
Task<> withoutTouches(double time = 0.5);

}  // namespace club
