// The guild's members, and how many attacks each of them has left in this round
#include <algorithm>
#include <tuple>

#include "core/Lang.h"
#include "features/guild/Guild.h"
#include "features/guild/MemberLine.h"
#include "features/guildWar/GuildWar.h"
#include "host/ClarifiedText.h"
#include "host/Labels.h"
#include "libs/Order.h"
#include "tessel/BaseCtrl.h"
#include "tessel/control/ListView.h"
#include "tessel/dialog/DialogView.h"

namespace club::guildWar {
namespace {

struct FighterRow : guild::MemberLine {
  Ui<Text> power{this, "power"};
  Ui<ClarifiedText> state{this, "state"};

  void initView(const Value& member) {
    const double attacksLeft = member["remainCount"].num();
    MemberLine::initView(member, "(" + guild::roleName(member["authority"]) + ")");
    power->set(member["power"]);
    if (member["isSeized"].isTruthy())
      state->set(trans("guildwar_occupy"));
    else
      state->set(trans("guildwar_warCnt", attacksLeft), Value(attacksLeft).text());
  }
};

struct FightersView : DialogView {
  Ui<BackButton> btnClose{this, "btnClose"};
  Ui<ListView<FighterRow>> members{this, "members", ListLayout{.view = {720, 480}, .cell = {720, 90}}};
};

struct FightersCtrl : CtrlOf<FightersView> {
  std::vector<Value> members;

  FightersCtrl() { dialogStatus.closesOnOutsideTouch = false; }

  Task<> requestData() override {
    members = valuesInKeyOrder((co_await getGuildMemberInfo()).val);
    std::ranges::stable_sort(members, {}, [me = guild::ownGuild().playerId()](const Value& member) {
      return std::tuple(member["_id"] != me, -member["remainCount"].num(), -member["power"].num(),
                        -member["lvl"].num());
    });
  }
  void refresh() override { view->members->refresh(members); }
};
SCREEN(Fighters, FightersCtrl, "Assets/MorvaneRes/Game/UI/Scene/Guild/Prefab/SelfDetailBattle.prefab");

LABELS({"SelfDetailBattle", "attackers"}, {"SelfDetailBattle/state", "attacks left"});

}  // namespace
}  // namespace club::guildWar
