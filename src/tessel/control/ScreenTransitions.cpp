#include "tessel/control/ScreenTransitions.h"

#include "host/Session.h"
#include "tessel/ScreenReady.h"

namespace club {
namespace {
struct Latest {
  std::weak_ptr<ScreenTransitions> clips;
};
}  // namespace

ScreenTransitions::ScreenTransitions(const char* enterClip, const char* leaveClip, double length)
    : body_(this, "body", Clips{{enterClip, length}, {leaveClip, length}}),
      enterClip_(enterClip),
      leaveClip_(leaveClip) {}

std::shared_ptr<ScreenTransitions> ScreenTransitions::current() {
  const auto clips = service<Latest>().clips.lock();
  return clips && clips->isVisible() && clips->hasEntered_ ? clips : nullptr;
}

void ScreenTransitions::onEnable() {
  service<Latest>().clips = sharedThis<ScreenTransitions>();
  if (!std::exchange(hasEntered_, true)) body_->play(enterClip_);
}

Task<> ScreenTransitions::leave() {
  hasEntered_ = false;
  const ClickLock lock{this};
  co_await body_->play(leaveClip_);
}

}  // namespace club
