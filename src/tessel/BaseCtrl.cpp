#include "tessel/BaseCtrl.h"

#include "host/Tasks.h"
#include "libs/Debug.h"
#include "tessel/ClickGate.h"
#include "tessel/NewDay.h"
#include "tessel/ScreenWillOpen.h"

namespace club {

void BaseCtrl::redraw() {
  if (!isShowing_) return;
  if (preventsGoingBack) scenes().clearCtrlStack();
  whileShown.clear();
  whileShown.on(NewDay, [this] { whileShown.run(handleNewDay()); });
  refresh();
  if (isShowing_) onEnterScene();
}

void BaseCtrl::close(Value answer) {
  const auto dialog = frame.lock();
  if (!dialog) return back();
  dialog->answer = std::move(answer);
  dialog->close();
}

void BaseCtrl::open(LoadType loadType, Args newArgs, Value newState) {
  loadType_ = loadType;
  args = std::move(newArgs);
  savedState = std::move(newState);
  if (loadType != LoadType::None) sendSafely(ScreenWillOpen, path);
  startOpening();
}

void BaseCtrl::reloadData() {
  if (!isShowing_ && !openingTask_.isRunning()) return;
  if (loadType_ != LoadType::None) loadType_ = LoadType::Pop;
  savedState = currentState();
  startOpening();
}

void BaseCtrl::startOpening() {
  isShowing_ = false;
  openingTask_ = run([this]() -> Task<> {
    co_await show();
    clickGate().closeBriefly();
  });
  if (openingTask_.isRunning()) openingTask_.task()->throwsIfRequestFails = true;
}

Task<> BaseCtrl::requestData() {
  overridesRequestData_ = false;
  co_return;
}

Task<> BaseCtrl::show() {
  overridesRequestData_ = true;
  bool hasReply = true;
  try {
    co_await requestData();
  } catch (const RequestFailed&) {
    hasReply = false;
  }
  while (!boundView_) co_await nextFrame();
  if (boundView_->isDestroyed()) co_return;
  if (!hasReply && !isInitialised_ && !opensIfRequestFails) {
    if (loadType_ == LoadType::None) co_return boundView_->hide();
    // The player may first have to read another dialog, for example about a reward.
    while (dialogs().topDialog() != frame.lock()) co_await nextFrame();
    co_return close();
  }
  if (!std::exchange(isInitialised_, true)) init();
  isShowing_ = true;
  redraw();
  readiness().sendEventWhenReady();
}

// Without the wait, a listener that `onNewDay` adds would receive the same event.
Task<> BaseCtrl::handleNewDay() {
  co_await waitForNextEndOfFrame();
  onNewDay();
}

void BaseCtrl::onNewDay() {
  if (overridesRequestData_ && frame.expired()) reloadData();
}

void BaseCtrl::leave(bool callsOnExitScene) {
  savedState = currentState();
  isShowing_ = false;
  openingTask_.stop();
  if (callsOnExitScene && isInitialised_) onExitScene();
  whileShown.clear();
}

void BaseCtrl::bind(std::shared_ptr<View> view) {
  if (view && setView(view))
    boundView_ = std::move(view);
  else
    echoError("a controller's view can't be made from \"" + viewPath + '"');
  if (!boundView_) openingTask_.stop();
}

}  // namespace club
