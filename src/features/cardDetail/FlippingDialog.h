// A dialog that opens in place of a card, with a flip animation (see `CardDialogRequested`). During the main
// tutorial, only the dialog's own buttons close it.
#pragma once

#include "game/guide/GuideModel.h"
#include "tessel/dialog/AnimatedDialog.h"

namespace club::cardDetail {

struct FlippingDialog : AnimatedDialog {
  Ui<VmButton> btnClose{this, "btnClose"};
  bool turns = true;  // false if the dialog opens without the flip animation

  FlippingDialog() : AnimatedDialog("CardDialogRotateCN", "CardDialogRotateBackCN") {
    btnClose->onClick([this] { leave(); });
  }
  void start() override {
    if (turns) AnimatedDialog::start();
  }
  void leave() { turns ? AnimatedDialog::close() : DialogView::close(); }
  void close(Then = {}) override {
    if (!guideIsOnGoing("main")) leave();
  }
};

}  // namespace club::cardDetail
