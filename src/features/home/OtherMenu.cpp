// A second menu: what the law wants players to find, and help.
#include "features/support/Support.h"
#include "game/bars/Target.h"
#include "tessel/BaseCtrl.h"
#include "tessel/WebPage.h"
#include "tessel/control/addPart.h"
#include "tessel/dialog/DialogView.h"

namespace club::home {
namespace {

constexpr Screen<> OtherMenu{"ui/controllers/home/OtherMenuCtrl"};

constexpr const char* pages[] = {"rules", "businessMark", "moneyLaw"};  // by their buttons
const Targets places = {
    {"buyInfo", Target::Dialog, "ui/controllers/home/BuyInfoBoardCtrl"},
    {"contactUs", Target::Dialog, SupportMail.path},
};

struct OtherMenuView : DialogView {
  Ui<BackButton> btnClose{this, "close"};
  TargetButtons leads{this, places};

  OtherMenuView() {
    for (const char* page : pages) addPart<VmButton>(*this, page)->onClick([page] { openWebPage(page); });
  }
};
struct OtherMenuCtrl : CtrlOf<OtherMenuView> {};
SCREEN(OtherMenu, OtherMenuCtrl, "Assets/MorvaneRes/Game/UI/Scene/Home/OtherMenu.prefab");

}  // namespace
}  // namespace club::home
