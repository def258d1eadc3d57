// Leaves the guild, or dissolves it if the player is the last member.
#include "core/Lang.h"
#include "features/guild/Guild.h"
#include "features/guild/Pages.h"
#include "game/Screens.h"
#include "host/Labels.h"
#include "tessel/BaseCtrl.h"
#include "tessel/Popups.h"
#include "tessel/dialog/DialogView.h"

namespace club::guild {
namespace {

struct LeavingKind {
  const char *titleKey, *textKey, *successKey;
  decltype(guildQuit) request;
};
constexpr LeavingKind dissolution{"guild_quitTipTitle1", "guild_quitTip1", "guild_quitSuccess1",
                                  guildDismiss},
    handover{"guild_quitTipTitle2", "guild_quitTip2", "guild_quitSuccess2", guildQuit},
    resignation{"guild_quitTipTitle2", "guild_quitTip3", "guild_quitSuccess2", guildQuit};

const LeavingKind& leavingKindOf(const OwnGuild& guild) {
  if (guild.role() != GuildRole::Leader) return resignation;
  return guild.memberCount() == 1 ? dissolution : handover;
}

struct LeavingView : DialogView {
  Ui<Text> title{this, "title"}, content{this, "content"};
  Ui<BackButton> btnClose{this, "close"}, btnCancel{this, "btnCancel"};
  Ui<VmButton> btnConfirm{this, "btnComfirm"};
};

struct LeavingCtrl : CtrlOf<LeavingView> {
  void refresh() override {
    const LeavingKind& kind = leavingKindOf(ownGuild());
    view->title->set(trans(kind.titleKey));
    view->content->set(trans(kind.textKey));
    view->btnConfirm->onClick([this, kind] { run(confirm(kind)); });
  }

  Task<> confirm(LeavingKind kind) {
    const Reply reply = co_await kind.request();
    if (!isDone(reply)) co_return view->close();
    change(Home);
    showToast(kind.successKey);
  }
};
SCREEN(LeaveGuild, LeavingCtrl, "Assets/MorvaneRes/Game/UI/Scene/Guild/Prefab/GuildQuitDialog.prefab");

LABELS({"GuildQuitDialog", "#"}, {"GuildQuitDialog/title", hiddenLabel});
ROLES({"GuildQuitDialog/btnComfirm", irreversibleRole});

}  // namespace
}  // namespace club::guild
