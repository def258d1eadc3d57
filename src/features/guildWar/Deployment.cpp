// Lets the player select a guild member to guard a post in a guild war.
#include <algorithm>
#include <tuple>

#include "core/Lang.h"
#include "features/guild/Guild.h"
#include "features/guild/MemberLine.h"
#include "features/guildWar/GuildWar.h"
#include "host/Labels.h"
#include "libs/Order.h"
#include "tessel/BaseCtrl.h"
#include "tessel/control/ListView.h"
#include "tessel/dialog/DialogView.h"

namespace club::guildWar {
namespace {

struct MemberRow : guild::MemberLine {
  Ui<Text> power{this, "power"};

  void initView(const Value& member) {
    MemberLine::initView(member);
    power->set(member["power"]);
  }
};

struct CandidateRow : MemberRow {
  Ui<Node> placed{this, "placed"}, notPlaced{this, "notPlaced"};
  Ui<VmButton> btnPlace{this, "btnPlace"};
  Ui<Text> label{btnPlace, "label"};
};

struct DeploymentView : DialogView {
  Ui<BackButton> btnClose{this, "btnClose"};
  Ui<TerminalLabel> forLeadersOnly{this, "Only the President and Vice Presidents can select guards."};
  Ui<MemberRow> current{this, "guard"};
  Ui<Node> empty{this, "empty"};
  Ui<ListView<CandidateRow>> members{this, "members", ListLayout{.view = {720, 420}, .cell = {720, 90}}};
};

struct DeploymentCtrl : CtrlOf<DeploymentView> {
  std::vector<Value> members;  // members who guard a post have a `pos`

  int post() const { return Deployment.read(args); }

  Task<> requestData() override { members = valuesInKeyOrder((co_await getGuildMemberInfo()).val); }

  void init() override {
    view->members->fill = [this](CandidateRow& row, const Value& member) {
      const bool isPlaced = member.has("pos");
      row.placed->show(isPlaced);
      row.notPlaced->show(!isPlaced);
      row.label->set(trans(isPlaced             ? "guildwar_change1"
                           : guard().isRecord() ? "guildwar_change2"
                                                : "guildwar_place"));
      row.btnPlace->onClick([this, pid = member["_id"]] { run(deploy(pid)); });
    };
  }
  void refresh() override {
    const Value current = guard();
    view->forLeadersOnly->show(!guild::ownGuild().isLeaderOrViceLeader());
    view->current->show(current.isRecord());
    view->empty->show(!current.isRecord());
    if (current.isRecord()) view->current->initView(current);
    std::vector<Value> candidates = members;
    std::erase_if(candidates, [&](const Value& member) { return member.isSameObject(current); });
    std::ranges::stable_sort(candidates, {}, [me = guild::ownGuild().playerId()](const Value& member) {
      return std::tuple(member["_id"] != me, -member["power"].num(), -member["lvl"].num());
    });
    view->members->refresh(candidates);
  }

  Value guard() const {
    const auto found =
        std::ranges::find_if(members, [this](const Value& member) { return member["pos"].num() == post(); });
    return found == members.end() ? Value() : *found;
  }

  Task<> deploy(Value pid) {
    const Reply reply = co_await deployGuard(post(), pid);
    if (!reply.success) co_return;
    const Value guards = reply.val["guards"];
    for (const Value& member : members) member.set("pos", {});
    for (const auto& [number, guard] : guards.entries())
      for (const Value& member : members)
        if (member["_id"] == guard["pid"]) member.set("pos", number.num());
    sendSafely(GuardsDeployed, guards);
    refresh();
  }
};
SCREEN(Deployment, DeploymentCtrl,
       "Assets/MorvaneRes/Game/UI/Scene/Guild/Prefab/GuildWar/GuildWarGuardDetail.prefab");

LABELS({"GuildWarGuardDetail", "select a guard"}, {"GuildWarGuardDetail/guard", "current"});

ICON_LABELS({"placed", "(guarding a post)"}, {"notPlaced", "(available)"},
            {"GuildWarGuardDetail/empty", "Nobody is guarding this post."});

}  // namespace
}  // namespace club::guildWar
