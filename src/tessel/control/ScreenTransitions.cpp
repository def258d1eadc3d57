#include "tessel/control/ScreenTransitions.h"

#include "host/Session.h"
#include "tessel/ScreenReady.h"

namespace club {
namespace {
struct Latest {
  std::weak_ptr<ScreenTransitions> transitions;
};
}  // namespace

ScreenTransitions::ScreenTransitions(const char* enterClip, const char* leaveClip, double length)
    : body(this, "body", Clips{{enterClip, length}, {leaveClip, length}}),
      enterClip_(enterClip),
      leaveClip_(leaveClip) {}

std::shared_ptr<ScreenTransitions> ScreenTransitions::current() {
  const auto latest = service<Latest>().transitions.lock();
  return latest && latest->isVisible() && latest->hasEntered_ ? latest : nullptr;
}

void ScreenTransitions::onEnable() {
  service<Latest>().transitions = sharedThis<ScreenTransitions>();
  if (!std::exchange(hasEntered_, true)) body->play(enterClip_);
}

Task<> ScreenTransitions::leave() {
  hasEntered_ = false;
  const ClickLock lock{this};
  co_await body->play(leaveClip_);
}

}  // namespace club
