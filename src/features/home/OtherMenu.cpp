// A menu with legal information and support
#include "features/home/Home.h"
#include "game/Screens.h"
#include "game/bars/ScreenLinks.h"
#include "host/Labels.h"
#include "tessel/BaseCtrl.h"
#include "tessel/WebPage.h"
#include "tessel/control/addPart.h"
#include "tessel/dialog/DialogView.h"

namespace club::home {
namespace {

constexpr Dialog<void()> OtherMenu{"ui/controllers/home/OtherMenuCtrl"};

constexpr struct {
  const char *button, *page;
} pages[] = {{"rules", "rules"}, {"businessMark", "business"}, {"moneyLaw", "moneyLaw"}};
const ScreenLinks menuLinks = {{"buyInfo", BuyInfoBoard}, {"contactUs", SupportMail}};

struct OtherMenuView : DialogView {
  Ui<BackButton> btnClose{this, "close"};
  LinkButtons links{this, menuLinks};

  OtherMenuView() {
    for (const auto& [button, page] : pages)
      addPart<VmButton>(*this, button)->onClick([page] { openWebView(page); });
  }
};
struct OtherMenuCtrl : CtrlOf<OtherMenuView> {};
SCREEN(OtherMenu, OtherMenuCtrl, "Assets/MorvaneRes/Game/UI/Scene/Home/OtherMenu.prefab");

LABELS({"OtherMenu", "more"}, {"OtherMenu/buyInfo", "your diamonds"}, {"businessMark", "about us"},
       {"contactUs", "contact us"}, {"moneyLaw", "payment rules"});

}  // namespace
}  // namespace club::home
