// One gate for all buttons. One tap never reaches two of them, nor any while a screen is on its way. And what has just
// come up takes no touch: the second half of a double tap was meant for what led there, and would pay unread.
#pragma once

#include <cstdint>

namespace club {

class ClickGate {
 public:
  bool open() const;  // from the second frame after the last click or change of screen
  void passed();
  void shut();   // until something passes again
  void pause();  // for as long as a double tap may take, as something else lies under his finger
  void lock() { ++lockCount_; }  // `InputLock` does
  void unlock() { --lockCount_; }
  bool locked() const { return lockCount_ > 0; }

 private:
  int64_t frameCount_ = -1;
  double opensAt_ = 0;  // seconds of real time
  int lockCount_ = 0;
};

ClickGate& clickGate();

}  // namespace club
