// Decides whether buttons accept a tap. One tap never activates two buttons, and no button works while a
// screen is opening. New screens and dialogs ignore taps for 0.3 seconds, because the second half of a double
// tap was meant for the previous objects and could buy something by mistake.
#pragma once

#include <cstdint>

namespace club {

class ClickGate {
 public:
  // False while the gate is locked, shut or paused, and in the frame after a click
  bool open() const;
  void passed();
  void shut();  // closes the gate until `passed` is called
  // Ignores touches for the length of a double tap. Called when the objects under the finger change.
  void pause();
  void lock() { ++lockCount_; }  // called by `InputLock`
  void unlock() { --lockCount_; }
  bool locked() const { return lockCount_ > 0; }

 private:
  int64_t lastClickFrame_ = -1;
  double opensAt_ = 0;  // in seconds of real time
  int lockCount_ = 0;
};

ClickGate& clickGate();

}  // namespace club
