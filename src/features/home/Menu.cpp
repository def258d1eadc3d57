// The menu of all that has no place of its own on the home, and the dialog in which gift codes are redeemed.
#include "features/home/HiddenEntries.h"
#include "features/home/Home.h"
#include "features/login/Login.h"
#include "game/account/Unlock.h"
#include "game/redDot/RedDot.h"
#include "host/Controls.h"
#include "tessel/BaseCtrl.h"
#include "tessel/StoreKeys.h"
#include "tessel/dialog/DialogView.h"
#include "tessel/requests/Rewards.h"

namespace club::home {
namespace {

constexpr Screen<> Menu{"ui/controllers/home/MenuCtrl"};
constexpr Screen<> GiftCode{"ui/controllers/home/ActivationCodeCtrl"};

const Targets places = {
    {"itemList", Target::Scene, "ui/controllers/itemList/ItemListMainCtrl",
     [] { return Args{"EQUIP", Value::list(), "QUALITY_ASCEND", {}, true}; }},  // all kinds, none selected
    {"honorPalace", Target::Scene, "ui/controllers/honorPalace/HonorPalaceCtrl"},
    {"cardIndex", Target::Scene, "ui/controllers/cardIndex/CardIndexCtrl"},
    {"friends", Target::Scene, "ui/controllers/friends/FriendsMainCtrl", [] { return Args{"MESSAGES"}; }},
    {"settings", Target::Way, Settings.path},
    {"activationCode", Target::Dialog, GiftCode.path},
    {"videoReplay", Target::Dialog, "ui/controllers/videoReplay/VideoReplayCtrl"},
    {"notice", Target::Dialog, Notice.path, [] { return Args{stored::Channel.get()}; }},
    {"medal", Target::Scene, "ui/controllers/medal/MedalListCtrl"},
    {"rank", Target::Scene, "ui/controllers/rank/RankMainCtrl"},
};

struct MenuView : DialogView {
  Ui<BackButton> btnClose{this, "close"};
  // It would come back with the home, where the player wants to be when he has left another screen.
  TargetButtons leads{this, places, [this](const Target& to) {
                        if (to.how == Target::Scene) closeDialog();
                        return true;
                      }};
  Ui<RedDot> friendsRedPoint{&leads["friends"], "friendsRedPoint", Counters{"friend"}};
  Ui<RedDot> honorRedPoint{&leads["honorPalace"], "honorRedPoint", Counters{"honor", "honorReward"}};
  Ui<RedDot> itemRedPoint{&leads["itemList"], "itemRedPoint", Counters{"item"}};
  Ui<RedDot> medalRedPoint{&leads["medal"], "medalRedPoint", Counters{"medal"}};

  MenuView() {
    leads["medal"].show(isUnlocked("medal"));
    leads["rank"].show(isUnlocked("LeaderBoard"));
    for (const std::string_view hidden : hiddenEntries())
      if (places.find(hidden)) leads[hidden].hide();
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
  GiftCodeCtrl() { dialogStatus.touchClose = false; }

  void init() override {
    view->confirmBtn->onClick([this] { run(redeem()); });
  }
  // A code that the server refuses stays, to be corrected. What it brings comes by mail.
  Task<> redeem() {
    const Reply redeemed = co_await req::activationCode({{"code", view->inputArea->text()}});
    if (redeemed.success) view->closeDialog();
  }
};
SCREEN(GiftCode, GiftCodeCtrl, "Assets/MorvaneRes/Game/UI/Scene/Home/ActivationCode.prefab");

}  // namespace
}  // namespace club::home
