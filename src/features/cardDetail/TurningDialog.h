// A dialog in the card's place (`ReplacesCard`) turns in and out as the card does. While the tutorial that
// everybody begins with runs, it leaves by its own buttons alone.
#pragma once

#include "game/guide/GuideModel.h"
#include "tessel/dialog/ClipDialog.h"

namespace club::cardDetail {

struct TurningDialog : ClipDialog {
  Ui<VmButton> btnClose{this, "btnClose"};
  bool turns = true;  // where no card has made room for it, it just stands there

  TurningDialog() : ClipDialog("CardDialogRotateCN", "CardDialogRotateBackCN") {
    btnClose->onClick([this] { leave(); });
  }
  void start() override {
    if (turns) ClipDialog::start();
  }
  void leave() { turns ? ClipDialog::close() : DialogView::close(); }
  void close(Then = {}) override {  // a touch beside it, or the back key
    if (!guideIsOnGoing("main")) leave();
  }
};

}  // namespace club::cardDetail
