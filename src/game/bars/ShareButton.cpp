#include "game/bars/ShareButton.h"

namespace club {

ShareButton::ShareButton() {
  onClick([this] { run(share()); });
  always_.on(ShareRenderComplete, [this] { show(); });
  always_.onNative("ShareSDK_OnCancel", [this](const Args&) {
    show();
    return Value();
  });
}

Task<> ShareButton::share() {
  hide();
  co_await waitForNextEndOfFrame();
  go(what);
}

}  // namespace club
