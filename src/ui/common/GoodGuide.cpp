/*
 * Runs the dialog that asks for a rating: its controller passes the first argument to the view,
 * which shows either the store's objects or the letter's, and confirming opens the store's address
 * before closing.
 */
#include "ui/common/GoodGuide.h"

#include "host/Host.h"
#include "tessel/BaseCtrl.h"
#include "ui/common/InterfaceConstants.h"

namespace club {

REGISTER_VIEW(GoodGuideView, "ui/common/guideComment/GoodGuideView",
              "Assets/MorvaneRes/Game/UI/Common/GuideComment/GuideComment.prefab");

void GoodGuideView::start() {
  confirmBtn->onClick([this] {
    host().openAddress(CommonConstants::storeAddress());
    close();
  });
  cancleBtn->onClick([this] { close(); });
  closeBtn->onClick([this] { close(); });
}

// Sets both pairs every time, so a second call with the other value leaves nothing of the first.
void GoodGuideView::initView(bool showStore) {
  leftStoreGO->show(showStore);
  rightStoreGO->show(showStore);
  leftEmailGO->show(!showStore);
  rightEmailGO->show(!showStore);
}

namespace {

class GoodGuideCtrl : public CtrlOf<GoodGuideView> {
 public:
  GoodGuideCtrl() { dialogStatus.touchClose = false; }
  void refresh(const Args& args) override {
    CtrlOf::refresh(args);
    view->initView(args[0].truth());
  }
};

REGISTER_MODULE(GoodGuideCtrl, "ui/control/guideComment/GoodGuideCtrl");

}  // namespace
}  // namespace club
