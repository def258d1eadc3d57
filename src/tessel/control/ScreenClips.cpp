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
    : body_(this, "body", Clips{{enter, length}, {leave, length}}), enter_(enter), leave_(leave) {}

std::shared_ptr<ScreenClips> ScreenClips::current() {
  const auto clips = service<Latest>().clips.lock();
  return clips && clips->isVisible() && clips->isInside_ ? clips : nullptr;
}

void ScreenClips::onEnable() {
  service<Latest>().clips = held<ScreenClips>();
  if (!std::exchange(isInside_, true)) body_->play(enter_);
}

Task<> ScreenClips::leave() {
  isInside_ = false;
  const InputLock leaving{this};
  co_await body_->play(leave_);
}

}  // namespace club
