// A dialog that can open and close with a flip animation
#pragma once

#include "game/guide/GuideModel.h"
#include "tessel/dialog/AnimatedDialog.h"

namespace club::cardDetail {

struct FlippingDialog : AnimatedDialog {
  Ui<VmButton> btnClose{this, "btnClose"};
  bool hasFlipAnimation = true;

  FlippingDialog() : AnimatedDialog("CardDialogRotateCN", "CardDialogRotateBackCN") {
    btnClose->onClick([this] { leave(); });
  }
  void start() override {
    if (hasFlipAnimation) AnimatedDialog::start();
  }
  void leave(NextStep then = {}) {
    if (hasFlipAnimation)
      AnimatedDialog::close(then);
    else
      DialogView::close(then);
  }
  // During the tutorial, only the close button closes the dialog, and not a touch outside it.
  void close(NextStep then = {}) override {
    if (!isGuideInProgress("main")) leave(then);
  }
};

}  // namespace club::cardDetail
