#include "tessel/dialog/Toast.h"

#include "host/Session.h"

namespace club {
namespace {

constexpr double slide = 0.3, stay = 1;  // in seconds of real time, because a match may be paused
constexpr double way = 100;

struct NewestToast {
  std::weak_ptr<ToastPageView> view;
};

}  // namespace

REGISTER_VIEW(ToastPageView, "ui/control/dialog/ToastPageView",
              "Assets/MorvaneRes/Game/UI/Control/Dialog/Toast.prefab");

void ToastPageView::initView(const std::string& message, const Vec2* at) {
  toastText->set(message);
  if (at) position = *at;
}

void ToastPageView::awake() {
  auto& newest = service<NewestToast>().view;
  if (const auto earlier = newest.lock(); alive(earlier)) earlier->moveUp();
  newest = held<ToastPageView>();
}

Task<> ToastPageView::showBriefly() {
  slideTween_ = tween(*content, slide, Ease::OutCubic)
                    .by(Clock::Real)
                    .from(-way, content->position.y)
                    .from(0, content->alpha);
  if (!co_await *slideTween_) co_return;
  co_await seconds(stay, Clock::Real);
  if (!isLeaving_) co_await leave();
}

void ToastPageView::moveUp() {
  if (!isLeaving_) run(leave());
}

Task<> ToastPageView::leave() {
  isLeaving_ = true;
  if (slideTween_) slideTween_->kill();
  co_await tween(*content, slide, Ease::OutCubic)
      .by(Clock::Real)
      .to(content->position.y, way)
      .to(content->alpha, 0);
  closeDialog();
}

}  // namespace club
