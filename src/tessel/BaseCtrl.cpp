#include "tessel/BaseCtrl.h"

#include "host/Tasks.h"
#include "libs/Debug.h"
#include "tessel/ClickGate.h"
#include "tessel/NewDay.h"
#include "tessel/ScreenOpens.h"

namespace club {

// What has left, or waits for the server, is drawn when it shows.
void BaseCtrl::redraw() {
  if (!isDrawn_) return;
  if (withoutPop) scenes().clearCtrlStack();
  whileShown.clear();
  whileShown.on(NewDay, [this] { whileShown.run(followDay()); });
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
  if (!isDrawn_ && !opening_.running()) return;  // it has left
  if (loadType_ != LoadType::None) loadType_ = LoadType::Pop;
  savedState = currentState();
  beginShowing();
}

void BaseCtrl::beginShowing() {
  isDrawn_ = false;
  opening_ = run([this]() -> Task<> {
    co_await show();
    clickGate().pause();  // he sees first what lies under his finger now
  });
  if (opening_.running()) opening_.task()->stopsWithoutReply = true;  // none comes before the next frame
}

Task<> BaseCtrl::aheadRequest() {
  hasAheadRequest_ = false;
  co_return;
}

// Who was refused an answer has read why by now, and is back where he was. A part of another screen stays out of sight,
// and one that was there before shows what it did.
Task<> BaseCtrl::show() {
  hasAheadRequest_ = true;
  bool isTold = true;
  try {
    co_await aheadRequest();
  } catch (const RequestFailed&) {
    isTold = false;
  }
  while (!boundView_) co_await nextFrame();
  if (boundView_->isDestroyed()) co_return;
  if (!isTold && !isInitialised_ && !opensWithoutReply) {
    if (loadType_ == LoadType::None) co_return boundView_->hide();
    while (dialogs().top() != frame.lock()) co_await nextFrame();  // what he has won may be told meanwhile
    co_return close();
  }
  if (!std::exchange(isInitialised_, true)) init();
  isDrawn_ = true;
  redraw();
  readiness().await();
}

// Not at once: one that is drawn anew listens anew, and would be told again.
Task<> BaseCtrl::followDay() {
  co_await waitForNextEndOfFrame();
  onNewDay();
}

void BaseCtrl::onNewDay() {
  if (hasAheadRequest_ && frame.expired()) reloadData();
}

// An answer that comes now would show a screen that has left; the next showing asks again.
void BaseCtrl::leave(bool told) {
  savedState = currentState();
  isDrawn_ = false;
  opening_.stop();
  if (told && isInitialised_) onExitScene();
  whileShown.clear();
}

void BaseCtrl::bind(std::shared_ptr<View> view) {
  if (view && accept(view))
    boundView_ = std::move(view);
  else
    echoError("a controller's view can't be made from \"" + viewPath + '"');
  if (!boundView_) opening_.stop();
}

}  // namespace club
