#include "match/overlay/Tips.h"

#include "match/overlay/MatchPanel.h"
#include "tessel/Dialogs.h"

namespace club::match {

REGISTER_VIEW(MatchTipsView, "ui/scene/match/MatchTipsView", "");

namespace {

struct WaitPopup final : MatchPanel {
  explicit WaitPopup(MatchScene& scene) : MatchPanel(scene) {
    events_.onNativeEvent(native::MatchUIDataBridge_OnShowMatchTips, [this] {
      if (!isAlive(popup_)) popup_ = dialogs().showWaitDialog();
    });
    events_.onNativeEvent(native::MatchUIDataBridge_OnHideMatchTips, [this] { close(); });
  }
  void onDestroy() override { close(); }

 private:
  std::shared_ptr<DialogFrame> popup_;
  Scope events_{this};

  void close() {
    if (isAlive(popup_)) popup_->closeDialog();
    popup_.reset();
  }
};

PANEL(WaitPopup, "waitPopup", Layer::Page);

}  // namespace
}  // namespace club::match
