#include "tessel/BaseCtrl.h"

#include "libs/Debug.h"

namespace club {

void BaseCtrl::refresh(const Args&) {
  if (withoutPop) res().clearCtrlStack();
  shown.clear();  // also when a controller calls this to draw its screen anew
  onEnterScene();
}

void BaseCtrl::open(LoadType how, Args args) {
  loadType_ = how;
  if (!initialised_) arguments_ = args;
  opening_ = run(show(std::move(args)));
}

Task<> BaseCtrl::show(Args args) {
  co_await aheadRequest(args);
  while (!boundView_) co_await nextFrame();
  if (boundView_->gone()) co_return;
  if (!std::exchange(initialised_, true)) init(args);
  refresh(args);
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
