// The friends screen, with its tabs and the player's friendship points
#include <algorithm>

#include "core/Lang.h"
#include "features/friends/Pages.h"
#include "game/Screens.h"
#include "game/account/PlayerInfoModel.h"
#include "game/bars/InfoBar.h"
#include "game/pay/Currency.h"
#include "game/redDot/RedDot.h"
#include "host/Labels.h"
#include "tessel/BaseCtrl.h"
#include "tessel/control/ButtonGroup.h"
#include "tessel/control/PageHost.h"

namespace club::friends {
namespace {

constexpr const char* messages = "messages";
constexpr const char* friendPointsDraw = "C1";

struct Tab {
  const char *name, *page;
};
constexpr Tab tabs[] = {{"manager", FriendListPage.path}, {"add", FindFriendsPage.path}},
              messageTabs[] = {{"receiveStrength", GiftsPage.path}, {"matchRecord", MatchRecordsPage.path}};

struct FriendsView : View {
  Ui<InfoBar> infoBar{this, "infoBar"};
  Ui<ButtonGroup> menu{this, "menuButtonGroup", ButtonGroup::Names{messages, "manager", "add"}};
  Ui<ButtonGroup> messageMenu{this, "messageMenu", ButtonGroup::Names{"receiveStrength", "matchRecord"}};
  Ui<RedDot> messagesDot{menu->button(messages).get(), "friendsMessagesRedPoint",
                         AnyWaiting{"friendSp", "friendMatch"}},
      managerDot{menu->button("manager").get(), "friendsManagerRedPoint", AnyWaiting{"friendAcp"}},
      addDot{menu->button("add").get(), "friendsAddRedPoint", AnyWaiting{"friendReq"}},
      giftsDot{messageMenu->button("receiveStrength").get(), "receiveStrengthRedPoint",
               AnyWaiting{"friendSp"}},
      recordsDot{messageMenu->button("matchRecord").get(), "matchRecordRedPoint", AnyWaiting{"friendMatch"}};
  Ui<Node> page{this, "page"};
  Ui<Animator> points{this, "friendsAnim", Clips{{"FriendPointChanged", 0.5}}};
  Ui<Text> friendship{points, "friendshipNumber"};
  Ui<VmButton> btnGacha{this, "btnGacha"};

  void showPoints() { friendship->set("x" + Value(balanceOf("fp")).text()); }
};

struct FriendsCtrl : CtrlOf<FriendsView> {
  void init() override {
    pages.slot = view->page;
    for (const char* name : {messages, "manager", "add"})
      view->menu->bindMenuItem(name, [this, name] { show(tab = name, messageTab); });
    for (const Tab& each : messageTabs)
      view->messageMenu->bindMenuItem(each.name, [this, &each] { show(tab, messageTab = each.name); });
    view->btnGacha->onClick([] { go(Shop, "gacha", friendPointsDraw); });
  }
  void refresh() override {
    if (savedState.isRecord()) {
      tab = savedState["tab"].text();
      messageTab = savedState["message"].text();
    }
    view->showPoints();
    view->menu->selectMenuItem(tab);
    view->messageMenu->selectMenuItem(messageTab);
    show(tab, messageTab);
  }
  void onEnterScene() override {
    whileShown.on(FriendsShipChanged, [this] {
      view->showPoints();
      view->points->play("FriendPointChanged");
    });
  }
  void onExitScene() override { pages.leave(); }
  Value stateToSave() override { return {{"tab", tab}, {"message", messageTab}}; }

 private:
  std::string tab = messages, messageTab = messageTabs[0].name;
  PageHost pages;

  void show(const std::string& chosen, const std::string& chosenMessageTab) {
    view->messageMenu->show(chosen == messages);
    const auto find = [](const auto& all, const std::string& name) {
      const auto found = std::ranges::find(all, name, &Tab::name);
      return found == std::end(all) ? all[0].page : found->page;
    };
    pages.show(chosen == messages ? find(messageTabs, chosenMessageTab) : find(tabs, chosen));
  }
};

SCREEN(Friends, FriendsCtrl, "Assets/MorvaneRes/Game/UI/Scene/Friends/FriendsCanvas.prefab");

}  // namespace

std::string friendsNumber() {
  const PlayerInfoModel me;
  return trans("friends_friendsNumber", me.getFriendsCount(), me.getFriendsLimit());
}

LABELS({"FriendsCanvas/btnGacha", "spend points"}, {"matchRecord", "matches"},
       {"receiveStrength", "energy gifts"}, {"messageMenu", "messages"},
       {"friendshipNumber", "friendship points"}, {"loginTime", "last seen #"},
       {"FriendsCanvas/manager", "my friends"}, {"FriendsCanvas/add", "find friends"});

}  // namespace club::friends
