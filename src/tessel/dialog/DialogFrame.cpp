#include "tessel/dialog/DialogFrame.h"

#include "host/Session.h"
#include "host/Stage.h"
#include "host/Words.h"
#include "tessel/BaseCtrl.h"
#include "tessel/ClickGate.h"
#include "tessel/dialog/DialogView.h"

namespace club {
namespace {

// A touch beside a dialog closes it, but not the second half of the double tap that has opened it.
constexpr double untilItCloses = 0.3;  // seconds

}  // namespace

DialogFrame::DialogFrame(DialogMode mode, int fixedOrder) {
  canvas = std::make_unique<Canvas>();
  canvas->mode = mode == DialogMode::Camera ? Canvas::Mode::Camera : Canvas::Mode::Overlay;
  canvas->layer = "Dialog";
  canvas->covers = true;
  canvas->order = fixedOrder;
  if (fixedOrder == 0) canvas->order = reserved_ = dialogs().applyDialogOrder();
  ImgShadow->hide();
  opened_ = gameClock().unscaled;
}

std::shared_ptr<DialogView> DialogFrame::dialogView() const {
  const auto view = std::dynamic_pointer_cast<DialogView>(content);
  return alive(view) ? view : nullptr;
}

void DialogFrame::reserveOrder(int order) {
  releaseOrder();
  dialogs().setDialogOrder(order);
  canvas->order = reserved_ = order;
  opened_ = gameClock().unscaled;
}

// Once only: afterwards the number may be another dialog's.
void DialogFrame::releaseOrder() {
  if (const int order = std::exchange(reserved_, 0)) dialogs().restoreDialogOrder(order);
}

void DialogFrame::show(std::shared_ptr<BaseCtrl> of) {
  ctrl = std::move(of);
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
  if (dying()) return;
  destroy();
  scenes().dialogClosed(*this);
  if (ctrl) ctrl->leave();
  hide();
  if (blocksBackKey)
    readiness().check();  // it was only in the way
  else if (!touchesPass)
    readiness().await();
}

void DialogFrame::back() {
  const auto view = dialogView();
  if (view && (view->closing() || view->onBack())) return;
  if (ctrl && ctrl->boundView() && ctrl->onBack()) return;
  closeDialog();
}

void DialogFrame::onPointerClick(const PointerEvent& event) {
  const bool canClose = touchClose && clickGate().open() && gameClock().unscaled - opened_ > untilItCloses;
  if (canClose && !(content && content->contains(event.under.get()))) close();
}

void DialogFrame::onDestroy() {
  releaseOrder();
  scenes().dialogClosed(*this);
  stage().outliveFrame(ctrl);
  if (!whenGone) return;
  // A frame later, as the dialog may go together with its whole scene.
  launch([tell = whenGone, answer = answer]() -> Task<> {
    co_await nextFrame();
    tell(answer);
  });
}

Task<Value> answerOf(std::shared_ptr<DialogFrame> dialog) {
  if (!alive(dialog)) co_return {};
  const Answer<Value> answered;
  const HeldDialog asked(dialog);
  dialog->whenGone = [answered](const Value& answer) { answered.give(answer); };
  co_return co_await answered;
}

WORDS({"ImgShadow", ""});

}  // namespace club
