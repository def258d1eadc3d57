// Tells when the screen or dialog on top can be used: its entrance is over, nothing lies over it, and nobody
// holds the input. So whoever waits for a screen (the tutorial, a notice) listens, and no screen calls
// anybody.
#pragma once

#include <string>

#include "core/EventSystem.h"
#include "host/Owner.h"

namespace club {

// With the path of its controller: after every showing, and each time a dialog above it has closed.
inline constexpr Event<std::string> ScreenReady{"ScreenReady"};

class ReadinessTracker {
 public:
  void await();  // something else lies on top now
  void check();  // what was in the way may have gone

 private:
  bool isAwaited_ = false, isChecking_ = false;
};

ReadinessTracker& readiness();

// Nothing can be touched while one of these lives, nor does the back key act. It ends with its owner, so that
// a forgotten one can't block the game:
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
  void clear() override;  // lets go early

 private:
  Owner* owner_;
};

}  // namespace club
