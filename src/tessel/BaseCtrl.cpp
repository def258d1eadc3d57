#include "tessel/BaseCtrl.h"

#include "libs/Debug.h"
#include "tessel/ScreenOpens.h"

namespace club {

void BaseCtrl::redraw() {
  if (withoutPop) scenes().clearCtrlStack();
  shown.clear();
  refresh();
  onEnterScene();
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
  drawn_ = false;
  if (how != LoadType::None) announce(ScreenOpens, path);
  opening_ = run(show());
}

Task<> BaseCtrl::show() {
  co_await aheadRequest();
  while (!boundView_) co_await nextFrame();
  if (boundView_->gone()) co_return;
  if (!std::exchange(initialised_, true)) init();
  drawn_ = true;
  redraw();
  readiness().await();
}

// An answer that comes now would show a screen that has left; the next showing asks again.
void BaseCtrl::leave(bool told) {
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
