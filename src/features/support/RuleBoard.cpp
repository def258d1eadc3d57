// Asks the player to accept the terms of use.
#include "features/support/Support.h"
#include "host/Labels.h"
#include "tessel/BaseCtrl.h"
#include "tessel/WebPage.h"
#include "tessel/dialog/DialogView.h"

namespace club::support {
namespace {

struct RuleBoardView : DialogView {
  Ui<VmButton> startBtn{this, "startBtn"}, viewBtn{this, "viewBtn"}, agreeBtn{this, "agreeBtn"};
  Ui<Node> checkMark{this, "checkMark"}, notAllowed{this, "notAllowed"};
  Ui<BackButton> closeBtn{this, "closeBtn"};
};

struct RuleBoardCtrl : CtrlOf<RuleBoardView> {
  bool hasAgreed = false;

  void init() override {
    view->startBtn->onClick([this] { close(true); });
    view->viewBtn->onClick([] { openWebView("rules"); });
    view->agreeBtn->onClick([this] {
      hasAgreed = !hasAgreed;
      refresh();
    });
  }
  void refresh() override {
    view->checkMark->show(hasAgreed);
    view->startBtn->show(hasAgreed);
    view->notAllowed->show(!hasAgreed);
  }
};

SCREEN(RuleBoard, RuleBoardCtrl, "Assets/MorvaneRes/Game/UI/Scene/Login/RuleBoard.prefab");

LABELS({"agreeBtn", "agree"}, {"viewBtn", "read"});

ICON_LABELS({"RuleBoard/checkMark", "(agreed)"}, {"notAllowed", ""});

}  // namespace
}  // namespace club::support
