#include "tessel/dialog/DialogView.h"

#include "host/Tween.h"
#include "tessel/ScreenReady.h"
#include "tessel/dialog/DialogFrame.h"

namespace club {
namespace {

constexpr double step = 0.2, halfStep = 0.1;  // in seconds
constexpr double faint = 0.5;
constexpr double slowStart = 0.97, slowPeak = 1.03, slowEnd = 0.9;

// Runs in real time, because a match below the dialog may be paused
Tween moved(Node& object, double seconds, Ease ease = Ease::OutQuad) {
  return tween(object, seconds, ease).by(Clock::Real);
}

void fadeIn(Node* faded) {
  if (faded) moved(*faded, step).from(faint, faded->alpha);
}

void fadeOut(Node* faded) {
  if (faded) moved(*faded, step).to(faded->alpha, faint);
}

Tween scaleTo(Node& scaled, double size, double seconds, Ease ease) {
  return moved(scaled, seconds, ease).to(scaled.scale.x, size).to(scaled.scale.y, size);
}

}  // namespace

void DialogAnimation::appear(Node& scaled, Node* faded) {
  moved(scaled, step, Ease::OutBack).from(0, scaled.scale.x).from(0, scaled.scale.y);
  fadeIn(faded);
}

void DialogAnimation::disappear(Node& scaled, Node* faded, Then then) {
  fadeOut(faded);
  scaleTo(scaled, 0, step, Ease::InBack).then(std::move(then));
}

void DialogAnimation::appearWithSlow(Node& scaled, Node* faded) {
  fadeIn(faded);
  scaled.scale = {slowStart, slowStart};
  scaleTo(scaled, slowPeak, step, Ease::OutQuad).then([&scaled] { scaleTo(scaled, 1, step, Ease::OutBack); });
}

void DialogAnimation::disappearWithSlow(Node& scaled, Node* faded, Then then) {
  fadeOut(faded);
  scaled.scale = {1, 1};
  scaleTo(scaled, slowPeak, halfStep, Ease::OutQuad).then([&scaled, then = std::move(then)] {
    scaleTo(scaled, slowEnd, halfStep, Ease::InBack).then(then);
  });
}

void DialogView::opened(const std::shared_ptr<DialogFrame>& frame) {
  dialog_ = frame;
  if (animation == Animation::Scale) DialogAnimation::appear(*this, this);
  if (animation == Animation::Slow) DialogAnimation::appearWithSlow(*this, this);
}

void DialogView::close(Then then) {
  if (std::exchange(isClosing_, true)) return;
  auto finish = [this, then = std::move(then), lock = std::make_shared<InputLock>(this)] {
    lock->clear();
    closeDialog();
    if (then) then();
  };
  if (animation == Animation::None) finish();
  if (animation == Animation::Scale) DialogAnimation::disappear(*this, this, finish);
  if (animation == Animation::Slow) DialogAnimation::disappearWithSlow(*this, this, finish);
}

void DialogView::closeDialog() {
  if (const auto frame = dialog_.lock()) frame->closeDialog();
}

}  // namespace club
