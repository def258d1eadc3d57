// The player's free and bought diamonds. Both numbers are placeholders: replace them before anything opens
// `OtherMenu`, which leads to this dialog.
#include "features/home/Home.h"
#include "host/Labels.h"
#include "tessel/BaseCtrl.h"
#include "tessel/dialog/DialogView.h"

namespace club::home {
namespace {

constexpr int placeholder = 100;

struct BuyInfoBoardView : DialogView {
  Ui<Text> freeDiamond{this, "freeDiamond"}, payDiamond{this, "payDiamond"};
  Ui<BackButton> confirmBtn{this, "confirmBtn"}, closeBtn{this, "closeBtn"};
};

struct BuyInfoBoardCtrl : CtrlOf<BuyInfoBoardView> {
  void refresh() override {
    view->freeDiamond->set(placeholder);
    view->payDiamond->set(placeholder);
  }
};

SCREEN(BuyInfoBoard, BuyInfoBoardCtrl, "Assets/MorvaneRes/Game/UI/Scene/Home/BuyInfoBoard.prefab");

LABELS({"BuyInfoBoard", "your diamonds"});

}  // namespace
}  // namespace club::home
