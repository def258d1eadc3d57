#include "tessel/BaseCtrl.h"

#include "host/Tasks.h"
#include "libs/Debug.h"
#include "tessel/ClickGate.h"
#include "tessel/NewDay.h"
#include "tessel/ScreenOpens.h"

namespace club {

// What has left, or waits for the server, is drawn when it shows.
void BaseCtrl::redraw() {
  if (!drawn_) return;
  if (withoutPop) scenes().clearCtrlStack();
  shown.clear();
  shown.on(NewDay, [this] { shown.run(followDay()); });
  refresh();
  if (drawn_) onEnterScene();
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
  kept = std::move(back);
  if (how != LoadType::None) announce(ScreenOpens, path);
  beginShowing();
}

void BaseCtrl::askAgain() {
  if (!drawn_ && !opening_.running()) return;  // it has left
  if (loadType_ != LoadType::None) loadType_ = LoadType::Pop;
  kept = keepsake();
  beginShowing();
}

void BaseCtrl::beginShowing() {
  drawn_ = false;
  opening_ = run([this]() -> Task<> {
    co_await show();
    clickGate().pause();  // he sees first what lies under his finger now
  });
  if (opening_.running()) opening_.task()->needsAnswers = true;  // none comes before the next frame
}

Task<> BaseCtrl::aheadRequest() {
  asksAhead_ = false;
  co_return;
}

// Who was refused an answer has read why by now, and is back where he was. A part of another screen stays out of sight,
// and one that was there before shows what it did.
Task<> BaseCtrl::show() {
  asksAhead_ = true;
  bool isTold = true;
  try {
    co_await aheadRequest();
  } catch (const Unanswered&) {
    isTold = false;
  }
  while (!boundView_) co_await nextFrame();
  if (boundView_->gone()) co_return;
  if (!isTold && !initialised_ && !opensUnanswered) {
    if (loadType_ == LoadType::None) co_return boundView_->hide();
    while (dialogs().top() != frame.lock()) co_await nextFrame();  // what he has won may be told meanwhile
    co_return close();
  }
  if (!std::exchange(initialised_, true)) init();
  drawn_ = true;
  redraw();
  readiness().await();
}

// Not at once: one that is drawn anew listens anew, and would be told again.
Task<> BaseCtrl::followDay() {
  co_await waitForNextEndOfFrame();
  onNewDay();
}

void BaseCtrl::onNewDay() {
  if (asksAhead_ && frame.expired()) askAgain();
}

// An answer that comes now would show a screen that has left; the next showing asks again.
void BaseCtrl::leave(bool told) {
  kept = keepsake();
  drawn_ = false;
  opening_.stop();
  if (told && initialised_) onExitScene();
  shown.clear();
}

void BaseCtrl::bind(std::shared_ptr<View> view) {
  if (view && accept(view))
    boundView_ = std::move(view);
  else
    echoError("a controller's view can't be made from \"" + viewPath + '"');
  if (!boundView_) opening_.stop();
}

}  // namespace club
