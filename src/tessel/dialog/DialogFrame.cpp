#include "tessel/dialog/DialogFrame.h"

#include "host/Labels.h"
#include "host/Session.h"
#include "host/Stage.h"
#include "tessel/BaseCtrl.h"
#include "tessel/ClickGate.h"
#include "tessel/dialog/DialogView.h"

namespace club {

constexpr int step = 100;

DialogFrame::DialogFrame(DialogMode mode, int fixedOrder)
    : automaticOrder(fixedOrder == 0 ? dialogs().getCurrentDialogOrder() + step : 0) {
  canvas = std::make_unique<Canvas>();
  canvas->mode = mode == DialogMode::Camera ? Canvas::Mode::Camera : Canvas::Mode::Overlay;
  canvas->layer = "Dialog";
  canvas->blocksTouchesBelow = true;
  canvas->order = fixedOrder + automaticOrder;
  ImgShadow->hide();
}

std::shared_ptr<DialogView> DialogFrame::dialogView() const {
  const auto view = std::dynamic_pointer_cast<DialogView>(content);
  return alive(view) ? view : nullptr;
}

void DialogFrame::pauseTouches() const {
  if (!letsTouchesThrough) clickGate().pause();
}

void DialogFrame::show(std::shared_ptr<BaseCtrl> newCtrl) {
  ctrl = std::move(newCtrl);
  ctrl->frame = held<DialogFrame>();
  ctrl->bind(std::dynamic_pointer_cast<View>(content));
}

void DialogFrame::close() {
  if (const auto view = dialogView())
    view->close();
  else
    closeDialog();
}

void DialogFrame::closeDialog() {
  if (isBeingDestroyed()) return;
  destroy();
  scenes().onDialogClosed(*this);
  if (ctrl) ctrl->leave();
  hide();
  pauseTouches();
  if (blocksBackKey)
    readiness().check();
  else if (!letsTouchesThrough)
    readiness().await();
}

void DialogFrame::back() {
  const auto view = dialogView();
  if (view && (view->closing() || view->onBack())) return;
  if (ctrl && ctrl->boundView() && ctrl->onBack()) return;
  closeDialog();
}

void DialogFrame::onPointerClick(const PointerEvent& event) {
  const bool canClose = touchClose && clickGate().open();
  if (canClose && !(content && content->contains(event.under.get()))) close();
}

void DialogFrame::onDestroy() {
  scenes().onDialogClosed(*this);
  stage().keepUntilFrameEnd(ctrl);
  if (!onClosed) return;
  // If the screen closes with the dialog, its tasks must end before the answer arrives.
  launch([tell = onClosed, answer = answer]() -> Task<> {
    co_await nextFrame();
    tell(answer);
  });
}

Task<Value> waitForAnswer(std::shared_ptr<DialogFrame> dialog) {
  if (!alive(dialog)) co_return {};
  const Deferred<Value> answered;
  const ScopedDialog scopedDialog(dialog);
  dialog->onClosed = [answered](const Value& answer) { answered.give(answer); };
  co_return co_await answered;
}

LABELS({"ImgShadow", ""});

}  // namespace club
