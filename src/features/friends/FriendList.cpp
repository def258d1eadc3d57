// The player's friends, and the energy that friends can send each other
#include <algorithm>

#include "core/Format.h"
#include "core/Lang.h"
#include "features/friends/Friendship.h"
#include "features/friends/Pages.h"
#include "game/account/PlayerInfoModel.h"
#include "game/account/Records.h"
#include "game/club/ClubRow.h"
#include "game/pay/Currency.h"
#include "host/Labels.h"
#include "libs/Durations.h"
#include "libs/Order.h"
#include "tessel/BaseCtrl.h"
#include "tessel/Popups.h"
#include "tessel/control/ListView.h"

namespace club::friends {
namespace {

constexpr double maxAbsence = 7 * secondsPerDay;

bool canReceiveGift(const Value& manager) { return manager["donate"].num() == 0; }

struct FriendRow : ClubRow {
  Ui<Text> loginTime{this, "loginTime"};
  Ui<VmButton> btnGiftPower{this, "btnGiftPower"};

  void initView(const Value& manager) {
    ClubRow::initView(manager);
    loginTime->set(formatLoginTime(manager["l_t"].num()));
    btnGiftPower->acceptTouches(canReceiveGift(manager));
  }
};

struct FriendListView : View {
  Ui<Text> friendsNumber{this, "friendsNumber"}, giftsLeft{this, "strengthTimes"};
  Ui<ListView<FriendRow>> friends{this, "friends"};
  Ui<VmButton> btnSendAll{this, "sendAllButton"};
};

struct FriendListCtrl : CtrlOf<FriendListView> {
  std::vector<Value> friends;
  double giftsLeft = 0;

  Task<> requestData() override {
    const Reply all = co_await friendsListFriends();
    friends = toList(all.val["friends"], "pid").elements();
    std::ranges::sort(friends, {}, numericField("l_t"));
    giftsLeft = all.val["donateLimit"].num();
    PlayerInfoModel().setFriendsCount(static_cast<int>(friends.size()));
  }
  void init() override {
    view->friends->fill = [this](FriendRow& row, const Value& manager) {
      row.btnGiftPower->onClick([this, manager] {
        run(sendGift(friendsDonateSp(manager["pid"], manager["sid"]), manager["pid"]));
      });
    };
    view->btnSendAll->onClick([this] { run(sendGift(friendsDonateSpAll(), {})); });
  }
  void refresh() override {
    view->friends->refresh(friends);
    showNumbers();
    updateSendAllButton();
  }
  void onEnterScene() override {
    whileShown.on(PlayerInfo, [this] { showNumbers(); });
    whileShown.on(FriendRemoved, [this](const Value& pid) {
      std::erase_if(friends, [&](const Value& manager) { return manager["pid"].text() == pid.text(); });
      view->friends->refresh(friends, view->friends->getScrollNormalizedPos());
    });
  }

  Task<> sendGift(Request request, Value receiver) {
    const Reply reply = co_await std::move(request);
    if (!reply.success) co_return;
    const double points = reply.val["contents"]["fp"].num();
    showToast(trans("friends_send_strength_success", points));
    setBalance("fp", balanceOf("fp") + points);
    giftsLeft = reply.val["limit"].num();
    const Value receivers = receiver.isAbsent() ? reply.val["pids"] : Value::list({receiver});
    for (const Value& pid : receivers.items())
      for (const Value& manager : friends)
        if (manager["pid"].text() == pid.text()) manager.set("donate", 1);
    view->friends->refillAll();
    showNumbers();
    if (receiver.isAbsent()) updateSendAllButton();  // intended: a single gift doesn't change it
  }
  void showNumbers() {
    view->friendsNumber->set(friendCountText());
    view->giftsLeft->set(trans("friends_manager_strengthTimes", giftsLeft));
  }
  void updateSendAllButton() {
    view->btnSendAll->acceptTouches(std::ranges::any_of(friends, [](const Value& manager) {
      return canReceiveGift(manager) && manager["l_t"].num() < maxAbsence;
    }));
  }
};
SCREEN(FriendListPage, FriendListCtrl, "Assets/MorvaneRes/Game/UI/Scene/Friends/FriendsManagerBoard.prefab");

LABELS({"btnGiftPower", "send energy"}, {"FriendsManagerBoard", ""},
       {"FriendsManagerBoard/friends", "friends"});

ROLES({"FriendsManagerBoard/sendAllButton", mainActionRole});

}  // namespace
}  // namespace club::friends
