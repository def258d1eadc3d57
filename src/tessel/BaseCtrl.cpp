#include "tessel/BaseCtrl.h"

#include "host/Tasks.h"
#include "libs/Debug.h"
#include "tessel/ClickGate.h"
#include "tessel/NewDay.h"
#include "tessel/ScreenOpens.h"

namespace club {

// Does nothing while the screen is hidden or waits for the server, because the screen will be drawn
// afterwards anyway.
void BaseCtrl::redraw() {
  if (!isDrawn_) return;
  if (withoutPop) scenes().clearCtrlStack();
  whileShown.clear();
  whileShown.on(NewDay, [this] { whileShown.run(watchForNewDay()); });
  refresh();
  if (isDrawn_) onEnterScene();
}

void BaseCtrl::close(Value answer) {
  const auto dialog = frame.lock();
  if (!dialog) return back();
  dialog->answer = std::move(answer);
  dialog->close();
}

void BaseCtrl::open(LoadType how, Args given, Value back) {
  loadType_ = how;
  args = std::move(given);
  savedState = std::move(back);
  if (how != LoadType::None) announce(ScreenOpens, path);
  beginShowing();
}

void BaseCtrl::reloadData() {
  if (!isDrawn_ && !openingTask_.running()) return;  // nothing to reload while the screen is hidden
  if (loadType_ != LoadType::None) loadType_ = LoadType::Pop;
  savedState = currentState();
  beginShowing();
}

void BaseCtrl::beginShowing() {
  isDrawn_ = false;
  openingTask_ = run([this]() -> Task<> {
    co_await show();
    clickGate().pause();  // gives the player time to notice the new objects under the finger
  });
  // Setting this after `run` is early enough, because no reply can arrive before the next frame
  if (openingTask_.running()) openingTask_.task()->stopsWithoutReply = true;
}

Task<> BaseCtrl::aheadRequest() {
  hasAheadRequest_ = false;
  co_return;
}

// Opens the screen after `aheadRequest`. If the request failed, the player has already seen the reason. A new
// screen then closes again unless it has `opensWithoutReply`, a new page within a screen stays hidden, and a
// screen that was shown before shows its old data.
Task<> BaseCtrl::show() {
  hasAheadRequest_ = true;
  bool hasReply = true;
  try {
    co_await aheadRequest();
  } catch (const RequestFailed&) {
    hasReply = false;
  }
  while (!boundView_) co_await nextFrame();
  if (boundView_->isDestroyed()) co_return;
  if (!hasReply && !isInitialised_ && !opensWithoutReply) {
    if (loadType_ == LoadType::None) co_return boundView_->hide();
    // Waits until all dialogs above have closed, such as a dialog with a reward
    while (dialogs().top() != frame.lock()) co_await nextFrame();
    co_return close();
  }
  if (!std::exchange(isInitialised_, true)) init();
  isDrawn_ = true;
  redraw();
  readiness().await();
}

// Waits for the end of the frame before listening again. Otherwise, the new listener would receive the same
// event.
Task<> BaseCtrl::watchForNewDay() {
  co_await waitForNextEndOfFrame();
  onNewDay();
}

void BaseCtrl::onNewDay() {
  if (hasAheadRequest_ && frame.expired()) reloadData();
}

// Cancels the opening, because a late reply would draw a hidden screen. When the screen is shown again, it
// sends the request again.
void BaseCtrl::leave(bool callsOnExitScene) {
  savedState = currentState();
  isDrawn_ = false;
  openingTask_.stop();
  if (callsOnExitScene && isInitialised_) onExitScene();
  whileShown.clear();
}

void BaseCtrl::bind(std::shared_ptr<View> view) {
  if (view && accept(view))
    boundView_ = std::move(view);
  else
    echoError("a controller's view can't be made from \"" + viewPath + '"');
  if (!boundView_) openingTask_.stop();
}

}  // namespace club
