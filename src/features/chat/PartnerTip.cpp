// A small dialog about a manager in the chat, with buttons for a private message and a friend request
#include "features/chat/Chat.h"
#include "features/friends/Friendship.h"
#include "game/club/CrestView.h"
#include "host/Labels.h"
#include "tessel/BaseCtrl.h"
#include "tessel/control/LevelText.h"
#include "tessel/dialog/DialogView.h"

namespace club::chat {
namespace {

struct PartnerTipView : DialogView {
  Ui<CrestView> teamLogo{this, "teamlogo"};
  Ui<Text> name{this, "nameText"};
  Ui<LevelText> level{this, "levelText"};
  Ui<VmButton> btnChat{this, "ChatBtn"}, btnAdd{this, "AddBtn"};
  Ui<BackButton> btnClose{this, "close"};
};

struct PartnerTipCtrl : CtrlOf<PartnerTipView> {
  void refresh() override {
    const Value partner = PartnerTip.read(args);
    view->teamLogo->initView(partner["logo"]);
    view->name->setUserText(partner["name"]);
    view->level->set("Lv", partner["lvl"]);
    view->btnChat->onClick([this, partner] {
      openChatWith(partner);
      view->close();
    });
    view->btnAdd->onClick([this, partner] { run(befriend(partner)); });
  }

 private:
  Task<> befriend(Value partner) {
    if (co_await friends::sendFriendRequest(partner["pid"], partner["sid"])) view->close();
  }
};
SCREEN(PartnerTip, PartnerTipCtrl, "Assets/MorvaneRes/Game/UI/Scene/Chat/Prefab/ChatTipDialog.prefab");

LABELS({"ChatTipDialog", "manager"}, {"ChatTipDialog/ChatBtn", "send a message"},
       {"ChatTipDialog/AddBtn", "add friend"});

}  // namespace
}  // namespace club::chat
