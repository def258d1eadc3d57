#include "game/bars/ShareButton.h"

#include <utility>

#include "game/Screens.h"
#include "game/account/HomeEvents.h"
#include "host/Labels.h"
#include "tessel/StoreKeys.h"

namespace club {

ShareButton::ShareButton() : shareCall(Share) {
  onClick([this] { run(share()); });
  listeners_.on(ShareRenderComplete, [this] { showHiddenNodes(); });
  listeners_.onNativeEvent(native::ShareSDK_OnCancel, [this] { showHiddenNodes(); });
  listeners_.on(ShareTask_UpdateState, [this] { updateTaskHint(); });
  listeners_.onNativeEvent(native::ShareSDK_OnComplete, [this] { updateTaskHint(); });
}

void ShareButton::updateTaskHint() { shareInfo->show(!stored::IsShareTaskComplete.get().isTruthy()); }

void ShareButton::hideFromPicture(Node& node) {
  if (!node.isShown()) return;
  node.hide();
  hiddenNodes_.push_back(&node);
}

void ShareButton::showHiddenNodes() {
  for (Node* node : std::exchange(hiddenNodes_, {})) node->show();
}

Task<> ShareButton::share() {
  hideFromPicture(*this);
  for (Node* node : nodesToHide) hideFromPicture(*node);
  co_await waitForNextEndOfFrame();
  go(shareCall);
}

ICON_LABELS({"shareInfo", "(a reward for sharing)"});

}  // namespace club
