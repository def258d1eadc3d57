// Lets a player without a guild find one.
#include <set>

#include "core/Lang.h"
#include "features/guild/GuildRow.h"
#include "features/guild/Pages.h"
#include "game/account/PlayerInfoModel.h"
#include "game/bars/InfoBar.h"
#include "host/Controls.h"
#include "host/Labels.h"
#include "rules/GameRules.h"
#include "tessel/BaseCtrl.h"
#include "tessel/Popups.h"
#include "tessel/StoreKeys.h"
#include "tessel/control/PickList.h"
#include "tessel/control/refill.h"
#include "tessel/dialog/DialogView.h"

namespace club::guild {
namespace {

constexpr size_t maxShownGuilds = 10, maxFoundGuilds = 20;

// ---- The search ----

struct SearchView : View {
  Ui<InfoBar> infoBar{this, "infoBar"};
  Ui<InputField> searchInput{this, "searchInput"};
  Ui<VmButton> btnSearch{this, "btnSearch"}, btnRefresh{this, "btnRefresh"}, btnCreate{this, "btnCreate"};
  Ui<PickList<GuildRow>> guilds{this, "guilds", ListLayout{.view = {900, 400}, .cell = {900, 90}}};
  Ui<Text> notice{this, "notice"};
  Ui<VmButton> btnJoin{this, "btnJoin"};
  Ui<Text> joinText{btnJoin, "joinText"};
};

struct SearchCtrl : CtrlOf<SearchView> {
  Value recommendedGuilds = Value::list();
  bool isSearchResult = false;
  std::set<std::string> appliedGuildIds;

  void init() override {
    view->guilds->onSelectionChange = [this](const Value& guild) { showSelected({guild}); };
    view->btnSearch->onClick([this] { run(search(view->searchInput->text())); });
    view->btnRefresh->onClick([this] { run(refreshList()); });
    view->btnCreate->onClick([] { go(FoundGuild); });
    if (stored::IsGuildFeatureNew.get().isTruthy()) run(offerInvitations());
  }
  void onEnterScene() override {
    if (!isSearchResult || view->guilds->items().empty()) whileShown.run(recommend());
  }

  void showList(const Value& guilds, bool isResult) {
    isSearchResult = isResult;
    view->guilds->refresh(guilds);
  }

  Task<> recommend() {
    const Reply guilds = co_await getPriorityGuild();
    if (!guilds.success) co_return;
    recommendedGuilds = guilds.val;
    showList(recommendedGuilds, false);
  }

  Task<> refreshList() {
    if (!isSearchResult) co_return co_await recommend();
    showList(recommendedGuilds, false);
  }

  Task<> search(std::string name) {
    if (name.empty()) co_return showList(recommendedGuilds, false);
    const Reply reply = co_await searchGuild(name);
    if (!reply.success) co_return;
    std::vector<Value> guilds = reply.val.elements();
    if (guilds.size() > maxFoundGuilds) {
      showToast("guild_joinFindTip2");
      co_return;
    }
    if (guilds.size() > maxShownGuilds) {
      if (!co_await askToConfirm("guild_joinFindTitle", "guild_joinFindTip1")) co_return;
      guilds.resize(maxShownGuilds);
    }
    showList(Value::list(std::move(guilds)), true);
  }

  void showSelected(const Guild& guild) {
    const bool isOpen = guild.memberCount() < maxMembers &&
                        guild.minLevelToJoin().num() <= PlayerInfoModel().getLevel(),
               hasApplied = !guild.admitsWithoutApproval() && appliedGuildIds.contains(guild.id().text());
    view->notice->setUserText(guild.notice());
    view->btnJoin->show(!guild.record.isAbsent());
    view->joinText->set(trans(!isOpen                         ? "guild_joinBtnText4"
                              : guild.admitsWithoutApproval() ? "guild_joinBtnText1"
                              : hasApplied                    ? "guild_joinBtnText2"
                                                              : "guild_joinBtnText3"));
    view->btnJoin->onClickIf([canApply = isOpen && !hasApplied] { return canApply; },
                             [this, guild] { run(join(guild)); });
  }

  Task<> join(Guild guild) {
    if (!co_await applyTo(guild)) co_return;
    appliedGuildIds.insert(guild.id().text());
    showSelected({view->guilds->selectedItem()});
  }

  Task<> offerInvitations() {
    const Reply guilds = co_await getGuildAutoInviteGuilds();
    if (guilds.success && guilds.val.size() > 0) go(Invitations, guilds.val);
  }
};
SCREEN(FindGuild, SearchCtrl, "Assets/MorvaneRes/Game/UI/Scene/Guild/Prefab/GuildJoinCanvas.prefab");

// ---- Invitations ----

struct InvitationsView : DialogView {
  Ui<BackButton> btnClose{this, "btnClose"};
  Ui<Node> guilds{this, "guilds"};
};

struct InvitationsCtrl : CtrlOf<InvitationsView> {
  InvitationsCtrl() { dialogStatus.closesOnOutsideTouch = false; }
  void refresh() override {
    refill<GuildRow>(*view->guilds, Invitations.read(args), [this](GuildRow& row, const Value& guild) {
      row.initView(guild);
      row.btnClick->onClick([this, guild] { run(join({guild})); });
    });
  }
  Task<> join(Guild guild) { co_await applyTo(guild); }
};
SCREEN(Invitations, InvitationsCtrl,
       "Assets/MorvaneRes/Game/UI/Scene/Guild/Prefab/GuildInvatationBoard.prefab");

LABELS({"GuildInvatationBoard", "invitations"}, {"GuildJoinCtrl", "find an association"},
       {"guilds", "associations (select one to join)"}, {"minPlayerLvl", "minimum level"},
       {"searchInput", "name"}, {"GuildJoinCanvas/notice", "notice: #"},
       {"GuildJoinCanvas/btnCreate", "create an association"});

ROLES({"btnJoin", mainActionRole}, {"GuildJoinCanvas/guilds", optionsRole});

}  // namespace
}  // namespace club::guild
