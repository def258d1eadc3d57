// Energy that friends have sent
#include <algorithm>

#include "core/Lang.h"
#include "features/friends/Friendship.h"
#include "features/friends/Pages.h"
#include "game/account/PlayerInfoModel.h"
#include "game/club/CrestView.h"
#include "host/Labels.h"
#include "libs/Order.h"
#include "rules/GameRules.h"
#include "tessel/BaseCtrl.h"
#include "tessel/Popups.h"
#include "tessel/control/ListView.h"

namespace club::friends {
namespace {

struct GiftRow : View {
  Ui<Text> name{this, "name"};
  Ui<CrestView> teamLogo{this, "teamLogo"};
  Ui<VmButton> btnReceive{this, "btnReceiveStrength"};

  void initView(const Value& gift) {
    name->setUserText(gift["name"]);
    teamLogo->initView(gift["logo"]);
  }
};

struct GiftsView : View {
  Ui<Text> receivedToday{this, "strengthLimit"};
  Ui<ListView<GiftRow>> gifts{this, "gifts"};
  Ui<VmButton> btnReceiveAll{this, "btnReceiveAll"};
};

std::vector<Value> giftsIn(const Value& reply) {
  std::vector<Value> gifts;
  for (const Value& mail : reply["mails"].items())
    if (const Value sender = reply["friends"][mail["pid"].text()]; sender.isRecord())
      gifts.push_back(
          {{"id", mail["id"]}, {"c_t", mail["c_t"]}, {"name", sender["name"]}, {"logo", sender["logo"]}});
  std::ranges::sort(gifts, {}, numericField("c_t"));
  return gifts;
}

struct GiftsCtrl : CtrlOf<GiftsView> {
  std::vector<Value> gifts;
  int receivedToday = 0;

  Task<> requestData() override {
    const Reply index = co_await friendsIndex();
    updateFriendsCount(index.val);
    receivedToday = index.val["receiveLimit"].toint();
    gifts = giftsIn(index.val);
  }
  void init() override {
    view->gifts->fill = [this](GiftRow& row, const Value& gift) {
      row.btnReceive->onClick([this, gift] { run(receive(One, gift["id"])); });
    };
    view->btnReceiveAll->onClick([this] { run(receive(All, {})); });
  }
  void refresh() override {
    view->gifts->refresh(gifts);
    showNumbers();
  }

  Task<> receive(int type, Value id) {
    const Reply reply = co_await friendsReceiveSp(type, id);
    if (!reply.success) co_return;
    // The reply for a single gift has the energy in `contents`.
    const double energy = (type == All ? reply.val : reply.val["contents"])["sp"].num();
    showToast(trans("friends_receive_strength_success", energy));
    PlayerInfoModel().addEnergy(energy);
    for (const Value& received : reply.val["received"].items())
      std::erase_if(gifts, [&](const Value& gift) { return gift["id"].text() == received.text(); });
    receivedToday = reply.val["limit"].toint();
    refresh();
  }
  void showNumbers() {
    view->receivedToday->set(
        trans("friends_receieve_times", std::to_string(receivedToday) + '/' + std::to_string(giftsPerDay)));
    view->btnReceiveAll->acceptTouches(!gifts.empty());
  }
};
SCREEN(GiftsPage, GiftsCtrl, "Assets/MorvaneRes/Game/UI/Scene/Friends/FriendsReceiveStrengthBoard.prefab");

LABELS({"FriendsReceiveStrengthBoard", ""}, {"FriendsReceiveStrengthBoard/gifts", "gifts"},
       {"btnReceiveStrength", "collect energy"});

ROLES({"FriendsReceiveStrengthBoard/btnReceiveAll", mainActionRole});

}  // namespace
}  // namespace club::friends
