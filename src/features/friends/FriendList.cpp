// The player's friends, and the energy that friends can send each other
#include <algorithm>

#include "core/Format.h"
#include "core/Lang.h"
#include "features/friends/Friendship.h"
#include "features/friends/Pages.h"
#include "game/account/PlayerInfoModel.h"
#include "game/account/Records.h"
#include "game/club/ClubLine.h"
#include "game/pay/Currency.h"
#include "game/requests/Friends.h"
#include "host/Labels.h"
#include "libs/Durations.h"
#include "libs/Order.h"
#include "tessel/BaseCtrl.h"
#include "tessel/Popups.h"
#include "tessel/control/ListView.h"

namespace club::friends {
namespace {

constexpr double longAway = 7 * secondsPerDay;

bool canBeGiven(const Value& other) { return other["donate"].num() == 0; }

struct FriendRow : ClubLine {
  Ui<Text> loginTime{this, "loginTime"};
  Ui<VmButton> btnGiftPower{this, "btnGiftPower"};

  void initView(const Value& other) {
    ClubLine::initView(other);
    loginTime->set(formatLoginTime(other["l_t"].num()));
    btnGiftPower->onPointEventHandle(canBeGiven(other));
  }
};

struct FriendListView : View {
  Ui<Text> friendsNumber{this, "friendsNumber"}, giftsLeft{this, "strengthTimes"};
  Ui<ListView<FriendRow>> friends{this, "friends"};
  Ui<VmButton> btnSendAll{this, "sendAllButton"};
};

struct FriendListCtrl : CtrlOf<FriendListView> {
  Task<> aheadRequest() override {
    const Reply all = co_await req::friendsListFriends();
    friends = toList(all.val["friends"], "pid").elements();
    std::ranges::sort(friends, {}, by("l_t"));
    giftsLeft = all.val["donateLimit"].num();
    // The saved count is outdated if other managers have accepted friend requests.
    PlayerInfoModel().setFriendsCount(static_cast<int>(friends.size()));
  }
  void init() override {
    view->friends->fill = [this](FriendRow& row, const Value& other) {
      row.btnGiftPower->onClick(
          [this, other] { run(give(req::friendsDonateSp(other["pid"], other["sid"]), other["pid"])); });
    };
    view->btnSendAll->onClick([this] { run(give(req::friendsDonateSpAll(), {})); });
  }
  void refresh() override {
    view->friends->refresh(friends);
    showNumbers();
    showWhetherAll();
  }
  void onEnterScene() override {
    whileShown.on(PlayerInfo, [this] { showNumbers(); });
    whileShown.on(FriendRemoved, [this](const Value& pid) {
      std::erase_if(friends, [&](const Value& other) { return other["pid"].text() == pid.text(); });
      view->friends->refresh(friends, view->friends->getScrollNormalizedPos());
    });
  }

 private:
  std::vector<Value> friends;
  double giftsLeft = 0;

  Task<> give(Request gift, Value toOne) {
    const Reply given = co_await std::move(gift);
    if (!given.success) co_return;
    const double points = given.val["contents"]["fp"].num();
    showToast(trans("friends_send_strength_success", points));
    setBalance("fp", balanceOf("fp") + points);
    giftsLeft = given.val["limit"].num();
    const Value receivers = toOne.isAbsent() ? given.val["pids"] : Value::list({toOne});
    for (const Value& pid : receivers.items())
      for (const Value& other : friends)
        if (other["pid"].text() == pid.text()) other.set("donate", 1);
    view->friends->refillAll();
    showNumbers();
    if (toOne.isAbsent()) showWhetherAll();
  }
  void showNumbers() {
    view->friendsNumber->set(friendsNumber());
    view->giftsLeft->set(trans("friends_manager_strengthTimes", giftsLeft));
  }
  void showWhetherAll() {
    view->btnSendAll->onPointEventHandle(std::ranges::any_of(
        friends, [](const Value& other) { return canBeGiven(other) && other["l_t"].num() < longAway; }));
  }
};
SCREEN(FriendListPage, FriendListCtrl, "Assets/MorvaneRes/Game/UI/Scene/Friends/FriendsManagerBoard.prefab");

LABELS({"btnGiftPower", "send energy"}, {"FriendsManagerBoard", ""},
       {"FriendsManagerBoard/friends", "friends"});

ROLES({"FriendsManagerBoard/sendAllButton", mainActionRole});

}  // namespace
}  // namespace club::friends
