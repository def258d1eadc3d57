// Decides whether buttons accept a tap. New screens and dialogs ignore taps for 0.3 seconds, because the
// second half of a double tap could buy something by mistake.
#pragma once

#include <cstdint>

namespace club {

class ClickGate {
 public:
  bool open() const;
  void passed();
  void shut();  // closes the gate until `passed` is called
  // Ignores touches for a moment. Call this when the objects under the finger change.
  void pause();
  void lock() { ++lockCount_; }
  void unlock() { --lockCount_; }
  bool locked() const { return lockCount_ > 0; }

 private:
  int64_t lastClickFrame_ = -1;
  double opensAt_ = 0;
  int lockCount_ = 0;
};

ClickGate& clickGate();

}  // namespace club
