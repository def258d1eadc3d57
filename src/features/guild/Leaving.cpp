// Leaves the guild. If the leader leaves, another member takes over. If the last member leaves, the guild is
// dissolved.
#include "core/Lang.h"
#include "features/guild/Guild.h"
#include "features/guild/Pages.h"
#include "game/Screens.h"
#include "game/requests/Guild.h"
#include "host/Labels.h"
#include "tessel/BaseCtrl.h"
#include "tessel/Popups.h"
#include "tessel/dialog/DialogView.h"

namespace club::guild {
namespace {

struct Case {
  const char *title, *text, *done;
  decltype(req::GuildQuit) request;
};
constexpr Case dissolves{"guild_quitTipTitle1", "guild_quitTip1", "guild_quitSuccess1", req::GuildDismiss},
    handsOver{"guild_quitTipTitle2", "guild_quitTip2", "guild_quitSuccess2", req::GuildQuit},
    leaves{"guild_quitTipTitle2", "guild_quitTip3", "guild_quitSuccess2", req::GuildQuit};

const Case& caseOf(const OwnGuild& guild) {
  if (guild.role() != Leader) return leaves;
  return guild.members() == 1 ? dissolves : handsOver;
}

struct LeavingView : DialogView {
  Ui<Text> title{this, "title"}, content{this, "content"};
  Ui<BackButton> btnClose{this, "close"}, btnCancel{this, "btnCancel"};
  Ui<VmButton> btnConfirm{this, "btnComfirm"};
};

struct LeavingCtrl : CtrlOf<LeavingView> {
  void refresh() override {
    const Case& now = caseOf(own());
    view->title->set(trans(now.title));
    view->content->set(trans(now.text));
    view->btnConfirm->onClick([this, now] { run(confirm(now)); });
  }

  Task<> confirm(Case now) {
    const Reply left = co_await now.request();
    if (!isDone(left)) co_return view->close();
    change(Home);
    showToast(now.done);
  }
};
SCREEN(LeaveGuild, LeavingCtrl, "Assets/MorvaneRes/Game/UI/Scene/Guild/Prefab/GuildQuitDialog.prefab");

LABELS({"GuildQuitDialog", "#"});
ROLES({"GuildQuitDialog/btnComfirm", irreversibleRole});

}  // namespace
}  // namespace club::guild
