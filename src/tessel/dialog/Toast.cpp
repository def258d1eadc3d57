#include "tessel/dialog/Toast.h"

#include "host/Session.h"

namespace club {
namespace {

constexpr double slideTime = 0.3, showTime = 1;  // in seconds of real time, because a match may be paused
constexpr double slideDistance = 100;

struct NewestToast {
  std::weak_ptr<ToastPageView> view;
};

}  // namespace

REGISTER_VIEW(ToastPageView, "ui/control/dialog/ToastPageView",
              "Assets/MorvaneRes/Game/UI/Control/Dialog/Toast.prefab");

void ToastPageView::initView(const std::string& message, const Vec2* newPosition) {
  toastText->set(message);
  if (newPosition) position = *newPosition;
}

void ToastPageView::awake() {
  auto& newest = service<NewestToast>().view;
  if (const auto earlier = newest.lock(); isAlive(earlier)) earlier->moveUp();
  newest = sharedThis<ToastPageView>();
}

Task<> ToastPageView::showBriefly() {
  slideTween_ = tween(*content, slideTime, Ease::OutCubic)
                    .withClock(Clock::Real)
                    .from(-slideDistance, content->position.y)
                    .from(0, content->alpha);
  if (!co_await *slideTween_) co_return;
  co_await seconds(showTime, Clock::Real);
  if (!isLeaving_) co_await leave();
}

void ToastPageView::moveUp() {
  if (!isLeaving_) run(leave());
}

Task<> ToastPageView::leave() {
  isLeaving_ = true;
  if (slideTween_) slideTween_->kill();
  co_await tween(*content, slideTime, Ease::OutCubic)
      .withClock(Clock::Real)
      .to(content->position.y, slideDistance)
      .to(content->alpha, 0);
  closeDialog();
}

}  // namespace club
