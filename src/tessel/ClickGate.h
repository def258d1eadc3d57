// Decides whether buttons accept taps.
#pragma once

#include <cstdint>

namespace club {

class ClickGate {
 public:
  bool isOpen() const;
  void openAfterNextFrame();
  void close();  // closes the gate until `openAfterNextFrame` is called
  // Call this when new buttons appear. It prevents a double tap from pressing one of them.
  void closeBriefly();
  void lock() { changeLockCount(1); }
  void unlock() { changeLockCount(-1); }
  bool isLocked() const { return lockCount_ > 0; }

 private:
  int64_t opensAfterFrame_ = 0;
  double opensAt_ = 0;
  int lockCount_ = 0;

  void changeLockCount(int change);
};

ClickGate& clickGate();

}  // namespace club
