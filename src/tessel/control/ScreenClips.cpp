#include "tessel/control/ScreenClips.h"

#include "host/Session.h"
#include "tessel/ScreenReady.h"

namespace club {
namespace {
struct Latest {
  std::weak_ptr<ScreenClips> clips;
};
}  // namespace

ScreenClips::ScreenClips(const char* enter, const char* leave, double length)
    : body_(this, "body", Clips{{enter, length}, {leave, length}}), enterClip_(enter), leaveClip_(leave) {}

std::shared_ptr<ScreenClips> ScreenClips::current() {
  const auto clips = service<Latest>().clips.lock();
  return clips && clips->isVisible() && clips->hasEntered_ ? clips : nullptr;
}

void ScreenClips::onEnable() {
  service<Latest>().clips = held<ScreenClips>();
  if (!std::exchange(hasEntered_, true)) body_->play(enterClip_);
}

Task<> ScreenClips::leave() {
  hasEntered_ = false;
  const InputLock leaving{this};
  co_await body_->play(leaveClip_);
}

}  // namespace club
