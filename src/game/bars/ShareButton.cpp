#include "game/bars/ShareButton.h"

#include "game/bars/Target.h"

namespace club {
namespace {

const Targets leads = {{"share", Target::Way, "ui/common/ShareHelper"}};

}  // namespace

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
  go(*leads.find("share"), what());
}

}  // namespace club
