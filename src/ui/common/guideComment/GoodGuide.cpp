/*
 * Connects the rating dialog's buttons and fills it at each refresh. The controller's first
 * argument decides between the store's objects and the letter's; confirming opens the store's
 * address and then closes, while the other two buttons just close.
 */
#include "ui/common/guideComment/GoodGuide.h"

#include "host/Host.h"
#include "tessel/BaseCtrl.h"
#include "ui/common/InterfaceConstants.h"

namespace club {

REGISTER_VIEW(GoodGuideView, "ui/common/guideComment/GoodGuideView",
              "Assets/MorvaneRes/Game/UI/Common/GuideComment/GuideComment.prefab");

void GoodGuideView::start() {
  confirmBtn->regOnButtonClick([this] {
    host().openAddress(CommonConstants::StoreAddress());
    Close();
  });
  cancleBtn->regOnButtonClick([this] { Close(); });
  closeBtn->regOnButtonClick([this] { Close(); });
}

// Each flag drives a left and a right object, and the letter's are always the opposite of the
// store's.
void GoodGuideView::InitView(bool showStore) {
  leftStoreGO->show(showStore);
  rightStoreGO->show(showStore);
  leftEmailGO->show(!showStore);
  rightEmailGO->show(!showStore);
}

namespace {

class GoodGuideCtrl : public CtrlOf<GoodGuideView> {
 public:
  GoodGuideCtrl() { dialogStatus.touchClose = false; }
  void Refresh(const Args& args) override {
    CtrlOf::Refresh(args);
    view->InitView(args[0].truth());
  }
};

REGISTER_MODULE(GoodGuideCtrl, "ui/control/guideComment/GoodGuideCtrl");

}  // namespace
}  // namespace club
