// Sends an event when the player can use a new screen, and blocks clicks during animations.
#pragma once

#include <string>

#include "core/EventSystem.h"
#include "host/Owner.h"

namespace club {

// Sent with the controller's path when the player can use a screen or dialog.
inline constexpr Event<std::string> ScreenReady{"ScreenReady"};

class ReadinessTracker {
 public:
  void sendEventWhenReady();
  void checkSoon();

 private:
  bool isReadyEventPending_ = false, isChecking_ = false;
};

ReadinessTracker& readiness();

// Buttons ignore clicks until the end of this object's scope. Without graphics, new animations also end at once. So use
// a `ClickLock` wherever the player has to wait for an animation:
//
//   Task<> enter() {
//     const ClickLock entering{this};
//     co_await body->play("Enter");
//   }
class ClickLock final : public OwnedObject {
 public:
  explicit ClickLock(Owner* owner);
  ClickLock(const ClickLock&) = delete;
  ~ClickLock();
  void clear() override;

 private:
  Owner* owner_;
};

// Call this before showing another screen. Otherwise, that screen could stay locked.
void releaseClickLocksOfHiddenScreens();

}  // namespace club
