#include "tessel/ScreenReady.h"

#include <vector>

#include "host/Session.h"
#include "tessel/BaseCtrl.h"
#include "tessel/ClickGate.h"

namespace club {
namespace {

std::string usableScreen() {
  if (clickGate().isLocked()) return "";
  if (const auto dialog = dialogs().topDialog()) return dialog->ctrl ? dialog->ctrl->path : "";
  const SceneInfo* scene = scenes().curSceneInfo();
  return scene && scene->ctrl && scene->ctrl->boundView() ? scene->path : "";
}

struct ActiveLocks {
  std::vector<std::pair<ClickLock*, const Owner*>> locks;
};

bool isHidden(const Owner* owner) {
  const auto* ctrl = dynamic_cast<const BaseCtrl*>(owner);
  const auto* node = ctrl ? ctrl->boundView().get() : dynamic_cast<const Node*>(owner);
  return node && !node->isVisible();
}

}  // namespace

ReadinessTracker& readiness() { return service<ReadinessTracker>(); }

void ReadinessTracker::sendEventWhenReady() {
  isReadyEventPending_ = true;
  checkSoon();
}

// Waits for the end of the frame, because a new screen may open another one or lock the input.
void ReadinessTracker::checkSoon() {
  if (!isReadyEventPending_ || std::exchange(isChecking_, true)) return;
  launch([this]() -> Task<> {
    co_await waitForNextEndOfFrame();
    isChecking_ = false;
    const std::string screen = usableScreen();
    if (screen.empty()) co_return;
    isReadyEventPending_ = false;
    send(ScreenReady, screen);
  });
}

// An animation of a hidden owner never ends, so its lock would never end either.
ClickLock::ClickLock(Owner* owner) : owner_(isHidden(owner) ? nullptr : owner) {
  if (!owner_) return;
  owner_->bind(*this);
  clickGate().lock();
  service<ActiveLocks>().locks.emplace_back(this, owner);
}

void ClickLock::clear() {
  if (!owner_) return;
  std::exchange(owner_, nullptr)->unbind(*this);
  clickGate().unlock();
  std::erase_if(service<ActiveLocks>().locks, [this](const auto& each) { return each.first == this; });
  readiness().checkSoon();
}

ClickLock::~ClickLock() { clear(); }

void releaseClickLocksOfHiddenScreens() {
  for (const auto& [lock, owner] : std::vector(service<ActiveLocks>().locks))
    if (isHidden(owner)) lock->clear();
}

}  // namespace club
