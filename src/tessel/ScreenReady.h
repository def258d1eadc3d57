// Sends an event when the player can use the top screen or dialog: it has opened, nothing covers it, and the
// input isn't locked. The tutorial and notices wait for this event.
#pragma once

#include <string>

#include "core/EventSystem.h"
#include "host/Owner.h"

namespace club {

// Sent with the controller's path when the player can use a screen or dialog. Sent again after a dialog above
// it has closed.
inline constexpr Event<std::string> ScreenReady{"ScreenReady"};

class ReadinessTracker {
 public:
  void await();
  void check();

 private:
  bool isReadyEventPending_ = false, isChecking_ = false;
};

ReadinessTracker& readiness();

// Disables all touches and the back key until the end of its scope, or until its owner ends:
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
  void clear() override;

 private:
  Owner* owner_;
};

}  // namespace club
