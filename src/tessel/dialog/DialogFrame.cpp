#include "tessel/dialog/DialogFrame.h"

#include "host/Labels.h"
#include "host/Stage.h"
#include "tessel/BaseCtrl.h"
#include "tessel/ClickGate.h"
#include "tessel/dialog/DialogView.h"

namespace club {

constexpr int orderStep = 100;

DialogFrame::DialogFrame(DialogMode mode, int fixedOrder)
    : automaticOrder(fixedOrder == 0 ? dialogs().getCurrentDialogOrder() + orderStep : 0) {
  canvas = std::make_unique<Canvas>();
  canvas->mode = mode == DialogMode::Camera ? Canvas::Mode::Camera : Canvas::Mode::Overlay;
  canvas->layer = "Dialog";
  canvas->blocksTouchesBelow = true;
  canvas->order = fixedOrder + automaticOrder;
  ImgShadow->hide();
}

std::shared_ptr<DialogView> DialogFrame::dialogView() const {
  const auto view = std::dynamic_pointer_cast<DialogView>(content);
  return isAlive(view) ? view : nullptr;
}

void DialogFrame::pauseTouches() const {
  if (!letsTouchesThrough) clickGate().closeBriefly();
}

void DialogFrame::bindCtrl(std::shared_ptr<BaseCtrl> newCtrl) {
  ctrl = std::move(newCtrl);
  ctrl->frame = sharedThis<DialogFrame>();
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
  if (isWaitDialog)
    readiness().checkSoon();
  else if (!letsTouchesThrough)
    readiness().sendEventWhenReady();
}

void DialogFrame::back() {
  const auto view = dialogView();
  if (view && (view->isClosing() || view->onBack())) return;
  if (ctrl && ctrl->boundView() && ctrl->onBack()) return;
  closeDialog();
}

void DialogFrame::onPointerClick(const PointerEvent& event) {
  const bool canClose = closesOnOutsideTouch && clickGate().isOpen();
  if (canClose && !(content && content->contains(event.hoveredNode.get()))) close();
}

void DialogFrame::onDestroy() {
  // Repeated here, because a change of scene can destroy a dialog without `closeDialog`.
  scenes().onDialogClosed(*this);
  stage().keepUntilFrameEnd(ctrl);
  if (!onClosed) return;
  // Waits a frame, because a screen that closes with the dialog mustn't receive the answer.
  launch([notify = onClosed, answer = answer]() -> Task<> {
    co_await nextFrame();
    notify(answer);
  });
}

Task<Value> waitForAnswer(std::shared_ptr<DialogFrame> dialog) {
  if (!isAlive(dialog)) co_return {};
  const Deferred<Value> answered;
  const ScopedDialog scopedDialog(dialog);
  dialog->onClosed = [answered](const Value& answer) { answered.give(answer); };
  co_return co_await answered;
}

LABELS({"ImgShadow", ""});

}  // namespace club
