// Tells the player how many sign-ins are left until a footballer joins his club.
#include "core/Lang.h"
#include "game/card/CardModel.h"
#include "tessel/BaseCtrl.h"
#include "tessel/dialog/DialogView.h"

namespace club::activities {
namespace {

constexpr Dialog<void(Value cid, int days)> SignTip{"ui/controllers/activity/content/SignTipCtrl"};

struct SignTipView : DialogView {
  Ui<Text> txtDialog{this, "txtDialog"};
  Ui<BackButton> btnContinue{this, "btnContinue"};
};

struct SignTipCtrl : CtrlOf<SignTipView> {
  void refresh() override {
    const auto [cid, days] = SignTip.read(args);
    view->txtDialog->set(trans("sign_tip", days, CardModel::fromCatalogue(cid).getName()));
  }
};
SCREEN(SignTip, SignTipCtrl, "Assets/MorvaneRes/Game/UI/Scene/PlayerGuide/S11.prefab");

}  // namespace
}  // namespace club::activities
