#include "game/bars/ShareButton.h"

#include "game/Screens.h"
#include "game/account/HomeEvents.h"
#include "tessel/StoreKeys.h"

namespace club {

ShareButton::ShareButton() : shareCall(Share) {
  onClick([this] { run(share()); });
  listeners_.on(ShareRenderComplete, [this] { showAll(true); });
  listeners_.onNativeEvent(native::ShareSDK_OnCancel, [this] { showAll(true); });
  listeners_.on(ShareTask_UpdateState, [this] { updateTaskHint(); });
  listeners_.onNativeEvent(native::ShareSDK_OnComplete, [this] { updateTaskHint(); });
}

void ShareButton::updateTaskHint() { shareInfo->show(!stored::IsShareTaskComplete.get().isTruthy()); }

void ShareButton::showAll(bool on) {
  show(on);
  for (Node* node : nodesToHide) node->show(on);
}

Task<> ShareButton::share() {
  showAll(false);
  co_await waitForNextEndOfFrame();
  go(shareCall);
}

}  // namespace club
