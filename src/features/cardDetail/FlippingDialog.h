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
  void leave() { hasFlipAnimation ? AnimatedDialog::close() : DialogView::close(); }
  // During the tutorial, only the close button closes the dialog, and not a touch outside it.
  void close(NextStep = {}) override {
    if (!guideIsOnGoing("main")) leave();
  }
};

}  // namespace club::cardDetail
