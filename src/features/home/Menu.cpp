// The home screen's menu, and a dialog for gift codes
#include "features/home/HiddenEntries.h"
#include "features/home/Home.h"
#include "game/Screens.h"
#include "game/account/Unlock.h"
#include "game/redDot/RedDot.h"
#include "host/Controls.h"
#include "host/Labels.h"
#include "tessel/BaseCtrl.h"
#include "tessel/Popups.h"
#include "tessel/Request.h"
#include "tessel/StoreKeys.h"
#include "tessel/dialog/DialogView.h"

namespace club::home {
namespace {

constexpr Endpoint activationCode = Endpoint{"activationCode/exchange", "code"}.asPrivate();

constexpr Dialog<void()> GiftCode{"ui/controllers/home/ActivationCodeCtrl"};

const ScreenLinks menuLinks = {
    {"itemList", Bag},
    {"honorPalace", HonourPalace},
    {"cardIndex", Album},
    {"friends", Friends},
    {"settings", Settings},
    {"activationCode", GiftCode},
    {"videoReplay", VideoReplay},
    {"notice", [] { return Notice(stored::Channel.get()); }},
    {"medal", Medals},
    {"rank", Rankings},
};

struct MenuView : DialogView {
  Ui<BackButton> btnClose{this, "close"};
  // Closes the menu before a full screen opens, so that the player doesn't return to an open menu.
  LinkButtons links{this, menuLinks, [this](const ScreenLink& link) {
                      if (link.to().screen.kind == Screen::Kind::Scene) closeDialog();
                      return true;
                    }};
  Ui<RedDot> friendsRedPoint{&links["friends"], "friendsRedPoint", AnyWaiting{"friend"}};
  Ui<RedDot> honorRedPoint{&links["honorPalace"], "honorRedPoint", AnyWaiting{"honor", "honorReward"}};
  Ui<RedDot> itemRedPoint{&links["itemList"], "itemRedPoint", AnyWaiting{"item"}};
  Ui<RedDot> medalRedPoint{&links["medal"], "medalRedPoint", AnyWaiting{"medal"}};

  MenuView() {
    links["medal"].show(isUnlocked("medal"));
    links["rank"].show(isUnlocked("LeaderBoard"));
    for (const std::string_view buttonName : hiddenButtonNames())
      if (menuLinks.find(buttonName)) links[buttonName].hide();
  }
};
struct MenuCtrl : CtrlOf<MenuView> {};
SCREEN(Menu, MenuCtrl, "Assets/MorvaneRes/Game/UI/Scene/Home/Menu.prefab");

struct GiftCodeView : DialogView {
  Ui<InputField> inputArea{this, "inputArea"};
  Ui<VmButton> confirmBtn{this, "confirmBtn"};
  Ui<BackButton> closeBtn{this, "closeBtn"};
};

struct GiftCodeCtrl : CtrlOf<GiftCodeView> {
  GiftCodeCtrl() { dialogStatus.closesOnOutsideTouch = false; }

  void init() override {
    view->confirmBtn->onClick([this] { run(redeem()); });
  }
  // The rewards for a gift code arrive by mail.
  Task<> redeem() {
    const Reply reply = co_await activationCode(view->inputArea->text());
    if (!reply.success) co_return;
    view->closeDialog();
    showToast("activationCode_success");
  }
};
SCREEN(GiftCode, GiftCodeCtrl, "Assets/MorvaneRes/Game/UI/Scene/Home/ActivationCode.prefab");

LABELS({"itemList", "bag"}, {"activationCode", "gift code"}, {"ActivationCode/inputArea", "code"},
       {"videoReplay", "replays"}, {"ActivationCode", "gift code"}, {"Menu", "menu"}, {"cardIndex", "album"},
       {"honorPalace", "honours"}, {"Menu/medal", "badges"}, {"Menu/notice", "notices"},
       {"Menu/rank", "rankings"});

}  // namespace
}  // namespace club::home
