// Reports when the player can use the top screen or dialog: its opening animation has finished, nothing
// covers it, and the input isn't locked. The tutorial and notices listen to this event, so that screens don't
// have to call them.
#pragma once

#include <string>

#include "core/EventSystem.h"
#include "host/Owner.h"

namespace club {

// Sent with the path of the controller when its screen has opened, and each time a dialog above the screen
// has closed.
inline constexpr Event<std::string> ScreenReady{"ScreenReady"};

class ReadinessTracker {
 public:
  void await();  // called when another screen or dialog is on top
  void check();  // called when a lock or a covering dialog has ended

 private:
  bool isReadyAwaited_ = false, isChecking_ = false;
};

ReadinessTracker& readiness();

// A lock disables all touches and the back key. It ends with its owner, so that a forgotten lock can't block
// the game:
//
//   Task<> enter() {
//     const InputLock entering{this};
//     co_await body->play("Enter");
//   }
class InputLock final : public Bound {
 public:
  explicit InputLock(Owner* owner);
  InputLock(const InputLock&) = delete;
  ~InputLock();
  void clear() override;  // releases the lock early

 private:
  Owner* owner_;
};

}  // namespace club
