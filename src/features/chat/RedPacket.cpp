// A red packet in the chat. Each manager who opens it gets a share of its contents.
#include <algorithm>

#include "core/Format.h"
#include "core/Lang.h"
#include "features/chat/Chat.h"
#include "features/chat/Rows.h"
#include "game/account/PlayerInfoModel.h"
#include "game/account/Records.h"
#include "game/items/Grant.h"
#include "game/items/RewardRow.h"
#include "game/items/ShowReward.h"
#include "host/Labels.h"
#include "libs/Order.h"
#include "libs/Text.h"
#include "tessel/BaseCtrl.h"
#include "tessel/control/ListView.h"
#include "tessel/dialog/DialogView.h"

namespace club::chat {
namespace {

// If a share contains several kinds of items, this is the amount of the last kind.
Value amountOf(const Value& share) {
  if (share.has("d")) return share["d"];
  Value amount;
  for (const auto& [kind, entry] : share["contents"].entries())
    amount = entry.isList() ? entry[0]["num"] : entry;
  return amount;
}

struct ShareRow : View {
  Ui<CrestView> teamLogo{this, "teamLogo"};
  Ui<Text> name{this, "name"}, date{this, "date"}, amount{this, "diamond"};

  void initView(const Value& share) {
    const DateTime openedAt = dateTimeOf(share["c_t"].num());
    teamLogo->initView(share["logo"]);
    name->setUserText(share["name"]);
    date->set(dateForEdition(share["c_t"].num(), format("%02d/%02d  %02d:%02d", openedAt.month, openedAt.day,
                                                        openedAt.hour, openedAt.minute)));
    amount->set(amountOf(share));
  }
};

struct PacketSide : View {
  Ui<Text> title{this, "contentTxt"}, date{this, "date"};
  Ui<Node> rewards{this, "parentRect"}, diamond{this, "diamond"};

  void initView(const Value& packet) {
    const Value contents = packet["contents"];
    if (packet["title"].isTruthy())
      title->setUserText(packet["title"]);
    else
      title->set(trans("guild_rp"));
    date->set(monthAndDay(packet["date"]));
    diamond->show(contents.isAbsent());
    rewards->show(!contents.isAbsent());
    showRewards(*rewards, contents);
  }
};

struct RedPacketView : DialogView {
  Ui<Animator> animator{this, "animator", Clips{{"ChatRedPacket1", 1}, {"ChatRedPacket2", 0.5}}};
  Ui<PacketSide> closed{this, "packetArea1"}, opened{this, "packetArea2"};
  Ui<Node> sharesLeft{closed, "area1Panel1"}, noneLeft{closed, "area1Panel2"};
  Ui<VmButton> btnOpen{sharesLeft, "btnOpen"}, btnView{noneLeft, "btnView"};
  Ui<Text> ownShare{opened, "selfDiamondNum"}, openedCount{opened, "packetNum"};
  Ui<ListView<ShareRow>> shares{opened, "shares"};
  Ui<BackButton> btnClose1{closed, "close1"}, btnClose2{opened, "close2"};

  void initView(const Value& packet);
  void turn(bool isOpen) {
    closed->show(!isOpen);
    opened->show(isOpen);
  }
};

void RedPacketView::initView(const Value& packet) {
  std::vector<Value> all = toList(packet["recd"], "_id").elements();
  std::ranges::sort(all, std::greater(), numericField("c_t"));
  const auto ownRecord = std::ranges::find(all, PlayerInfoModel().getID().text(),
                                           [](const Value& share) { return share["_id"].text(); });
  const double diamonds = ownRecord == all.end() ? 0 : (*ownRecord)["d"].num();
  const bool hasSharesLeft = packet["num"].num() > static_cast<double>(all.size());
  closed->initView(packet);
  opened->initView(packet);
  sharesLeft->show(hasSharesLeft);
  noneLeft->show(!hasSharesLeft);
  ownShare->set(diamonds);
  ownShare->show(diamonds > 0);
  openedCount->set(trans("chatpacket_num", all.size(), packet["num"]));
  shares->refresh(all);
}

struct RedPacketCtrl : CtrlOf<RedPacketView> {
  void init() override {
    view->btnOpen->onClick([this] {
      if (!std::exchange(hasTried_, true)) run(open());
    });
    view->btnView->onClick([this] {
      run([this]() -> Task<> {
        co_await view->animator->play("ChatRedPacket2");
        view->turn(true);
      });
    });
  }
  void refresh() override {
    const auto [packet, packetType] = RedPacket.read(args);
    id_ = packet["_id"];
    type_ = packetType;
    view->initView(packet);
    view->turn(packet["recd"].has(PlayerInfoModel().getID().text()));
  }

 private:
  Value id_;
  std::string type_;
  bool hasTried_ = false;  // to try again, the player opens the dialog again

  // Grants the share before the animation, during which the player may close the dialog.
  Task<> open() {
    const Reply share = co_await openRedEnvelope(id_, type_);
    if (!share.success) co_return;
    grant(share.val["contents"]);
    const Deferred<bool> animation = view->animator->play("ChatRedPacket1");
    run(refreshPacket());
    co_await animation;
    view->turn(true);
    showReward(share.val["contents"], {.isGranted = true});
  }
  Task<> refreshPacket() {
    const Reply packet = co_await viewRedEnvelope(id_, type_);
    if (packet.success) view->initView(packet.val);
  }
};
SCREEN(RedPacket, RedPacketCtrl, "Assets/MorvaneRes/Game/UI/Scene/Chat/Prefab/ChatRedPacket.prefab");

LABELS({"ChatRedPacket", "red packet"}, {"packetArea", ""}, {"ChatRedPacket/btnView", "view shares"},
       {"shares/diamond", "received #"}, {"ChatRedPacket/selfDiamondNum", "you received # diamonds"});
ICON_LABELS({"area1Panel2", "no shares left"}, {"ChatRedPacket/diamond", "(diamonds)"});
ROLES({"ChatRedPacket/btnOpen", mainActionRole}, {"ChatRedPacket/btnView", mainActionRole});

}  // namespace
}  // namespace club::chat
