#include "game/bars/ShareButton.h"

#include "game/Screens.h"
#include "game/account/HomeEvents.h"
#include "tessel/StoreKeys.h"

namespace club {

ShareButton::ShareButton() : what(Share) {
  onClick([this] { run(share()); });
  scope_.on(ShareRenderComplete, [this] { showAll(true); });
  scope_.onNativeEvent(native::ShareSDK_OnCancel, [this] { showAll(true); });
  scope_.on(ShareTask_UpdateState, [this] { updateShareInfo(); });
  scope_.onNativeEvent(native::ShareSDK_OnComplete, [this] { updateShareInfo(); });
}

void ShareButton::updateShareInfo() { shareInfo->show(!stored::IsShareTaskComplete.get().isTrue()); }

void ShareButton::showAll(bool on) {
  show(on);
  for (Node* other : besides) other->show(on);
}

Task<> ShareButton::share() {
  showAll(false);
  co_await waitForNextEndOfFrame();
  go(what);
}

}  // namespace club
