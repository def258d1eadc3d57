#include "tessel/dialog/DialogView.h"

#include "host/Tween.h"
#include "tessel/ScreenReady.h"
#include "tessel/dialog/DialogFrame.h"

namespace club {
namespace {

constexpr double animationTime = 0.2, halfAnimationTime = 0.1;  // in seconds
constexpr double faint = 0.5;
// Scales of a dialog in `appearSlowly` and `disappearSlowly`
constexpr double slowStart = 0.97, slowPeak = 1.03, slowEnd = 0.9;

// Runs in real time, because a match below the dialog may be paused
Tween realTimeTween(Node& object, double seconds, Ease ease = Ease::OutQuad) {
  return tween(object, seconds, ease).withClock(Clock::Real);
}

void fadeIn(Node* faded) {
  if (faded) realTimeTween(*faded, animationTime).from(faint, faded->alpha);
}

void fadeOut(Node* faded) {
  if (faded) realTimeTween(*faded, animationTime).to(faded->alpha, faint);
}

Tween scaleTo(Node& scaled, double size, double seconds, Ease ease) {
  return realTimeTween(scaled, seconds, ease).to(scaled.scale.x, size).to(scaled.scale.y, size);
}

}  // namespace

void DialogAnimation::appear(Node& scaled, Node* faded) {
  realTimeTween(scaled, animationTime, Ease::OutBack).from(0, scaled.scale.x).from(0, scaled.scale.y);
  fadeIn(faded);
}

void DialogAnimation::disappear(Node& scaled, Node* faded, NextStep then) {
  fadeOut(faded);
  scaleTo(scaled, 0, animationTime, Ease::InBack).then(std::move(then));
}

void DialogAnimation::appearSlowly(Node& scaled, Node* faded) {
  fadeIn(faded);
  scaled.scale = {slowStart, slowStart};
  scaleTo(scaled, slowPeak, animationTime, Ease::OutQuad).then([&scaled] {
    scaleTo(scaled, 1, animationTime, Ease::OutBack);
  });
}

void DialogAnimation::disappearSlowly(Node& scaled, Node* faded, NextStep then) {
  fadeOut(faded);
  scaled.scale = {1, 1};
  scaleTo(scaled, slowPeak, halfAnimationTime, Ease::OutQuad).then([&scaled, then = std::move(then)] {
    scaleTo(scaled, slowEnd, halfAnimationTime, Ease::InBack).then(then);
  });
}

void DialogView::onOpened(const std::shared_ptr<DialogFrame>& frame) {
  dialog_ = frame;
  if (animation == Animation::Scale) DialogAnimation::appear(*this, this);
  if (animation == Animation::Slow) DialogAnimation::appearSlowly(*this, this);
}

void DialogView::close(NextStep then) {
  if (std::exchange(isClosing_, true)) return;
  auto finish = [this, then = std::move(then), lock = std::make_shared<ClickLock>(this)] {
    lock->clear();
    closeDialog();
    if (then) then();
  };
  if (animation == Animation::None) finish();
  if (animation == Animation::Scale) DialogAnimation::disappear(*this, this, finish);
  if (animation == Animation::Slow) DialogAnimation::disappearSlowly(*this, this, finish);
}

void DialogView::closeDialog() {
  if (const auto frame = dialog_.lock()) frame->closeDialog();
}

}  // namespace club
