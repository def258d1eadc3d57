#include "game/bars/ShareButton.h"

namespace club {

ShareButton::ShareButton() {
  onClick([this] { run(share()); });
  always_.on(ShareRenderComplete, [this] { show(); });
  always_.onNative(native::ShareSDK_OnCancel, [this] { show(); });
}

Task<> ShareButton::share() {
  hide();
  co_await waitForNextEndOfFrame();
  go(what);
}

}  // namespace club
