// The friends screen, with its tabs and the player's friendship points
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

constexpr const char* friendPointsDraw = "C1";

constexpr const char *messagesTab = "messages", *friendsTab = "manager", *findingTab = "add";
constexpr const char *giftsTab = "receiveStrength", *matchesTab = "matchRecord";  // tabs of the messages

const char* pageOf(const std::string& tab) {
  return tab == friendsTab   ? FriendListPage.path
         : tab == findingTab ? FindFriendsPage.path
         : tab == matchesTab ? MatchRecordsPage.path
                             : GiftsPage.path;
}

struct FriendsView : View {
  Ui<InfoBar> infoBar{this, "infoBar"};
  Ui<ButtonGroup> menu{this, "menuButtonGroup", ButtonGroup::Names{messagesTab, friendsTab, findingTab}};
  Ui<ButtonGroup> messageMenu{this, "messageMenu", ButtonGroup::Names{giftsTab, matchesTab}};
  Ui<RedDot> messagesDot{menu->button(messagesTab).get(), "friendsMessagesRedPoint",
                         AnyWaiting{"friendSp", "friendMatch"}},
      managerDot{menu->button(friendsTab).get(), "friendsManagerRedPoint", AnyWaiting{"friendAcp"}},
      addDot{menu->button(findingTab).get(), "friendsAddRedPoint", AnyWaiting{"friendReq"}},
      giftsDot{messageMenu->button(giftsTab).get(), "receiveStrengthRedPoint", AnyWaiting{"friendSp"}},
      recordsDot{messageMenu->button(matchesTab).get(), "matchRecordRedPoint", AnyWaiting{"friendMatch"}};
  Ui<Node> page{this, "page"};
  Ui<Animator> points{this, "friendsAnim", Clips{{"FriendPointChanged", 0.5}}};
  Ui<Text> friendship{points, "friendshipNumber"};
  Ui<VmButton> btnGacha{this, "btnGacha"};

  void showPoints() { friendship->setCount(balanceOf("fp")); }
};

struct FriendsCtrl : CtrlOf<FriendsView> {
  std::string tab = messagesTab, messageTab = giftsTab;
  PageHost pages;

  void init() override {
    pages.slot = view->page;
    for (const char* name : {messagesTab, friendsTab, findingTab})
      view->menu->bindMenuItem(name, [this, name] {
        tab = name;
        showPage();
      });
    for (const char* name : {giftsTab, matchesTab})
      view->messageMenu->bindMenuItem(name, [this, name] {
        messageTab = name;
        showPage();
      });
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
    showPage();
  }
  void onEnterScene() override {
    whileShown.on(FriendsShipChanged, [this] {
      view->showPoints();
      view->points->play("FriendPointChanged");
    });
  }
  void onExitScene() override { pages.leave(); }
  Value stateToSave() override { return {{"tab", tab}, {"message", messageTab}}; }

  void showPage() {
    view->messageMenu->show(tab == messagesTab);
    pages.show(pageOf(tab == messagesTab ? messageTab : tab));
  }
};

SCREEN(Friends, FriendsCtrl, "Assets/MorvaneRes/Game/UI/Scene/Friends/FriendsCanvas.prefab");

}  // namespace

std::string friendCountText() {
  const PlayerInfoModel me;
  return trans("friends_friendsNumber", me.getFriendsCount(), me.getFriendsLimit());
}

LABELS({"FriendsCanvas/btnGacha", "spend points"}, {"matchRecord", "matches"},
       {"receiveStrength", "energy gifts"}, {"messageMenu", "messages"},
       {"friendshipNumber", "friendship points"}, {"loginTime", "last seen #"},
       {"FriendsCanvas/manager", "my friends"}, {"FriendsCanvas/add", "find friends"});

}  // namespace club::friends
