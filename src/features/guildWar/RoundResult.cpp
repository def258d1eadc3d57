// The guild's results in the latest round of a war: first its attack, then its defence
#include "core/Lang.h"
#include "features/guildWar/Battle.h"
#include "features/guildWar/GuildWar.h"
#include "host/Labels.h"
#include "tessel/BaseCtrl.h"
#include "tessel/dialog/DialogView.h"

namespace club::guildWar {
namespace {

struct RoundResultView : DialogView {
  Ui<Text> title{this, "title"}, date{this, "date"}, state{this, "state"};
  Ui<GuildBadge> ownGuild{this, "ownGuild"}, rival{this, "rival"};
  Ui<BattleView> battle{this, "battle"};
  Ui<Node> attackPanel{this, "attackPanel"}, defencePanel{this, "defencePanel"};
  Ui<VmButton> btnNext{this, "btnNext"}, btnConfirm{this, "btnConfirm"};
};

struct RoundResultCtrl : CtrlOf<RoundResultView> {
  WarRecord result;

  RoundResultCtrl() { dialogStatus.closesOnOutsideTouch = false; }

  void init() override {
    view->btnNext->onClick([this] { show(false); });
    view->btnConfirm->onClick([this] { view->close(); });
  }
  void refresh() override {
    result = RoundResult.read(args);
    view->title->set(trans("guildwar_period", result.period()));
    const std::string day = round().record["date"].text();  // such as 20260305
    if (day.size() == 8)
      view->date->set(
          trans("guildwar_round3", numeralText(result.record["round"]), day.substr(4, 2), day.substr(6, 2)));
    show(true);
  }

  Round round() const {
    const std::vector<Round> rounds = result.rounds();
    return rounds.empty() ? Round() : rounds.front();
  }
  void show(bool isAttacking) {
    const Battle battle = round().ownBattle(isAttacking);
    view->state->set(trans(isAttacking ? "guildwar_atkState" : "guildwar_defState"));
    view->ownGuild->initView(result.guild(guild::ownGuild().id()));
    view->rival->initView(result.guild(battle.rival()));
    view->battle->initView(battle, result);
    view->attackPanel->show(isAttacking);
    view->defencePanel->show(!isAttacking);
    view->btnNext->show(isAttacking);
    view->btnConfirm->show(!isAttacking);
  }
};
SCREEN(RoundResult, RoundResultCtrl,
       "Assets/MorvaneRes/Game/UI/Scene/Guild/Prefab/GuildWar/GuildWarRoundSettlement.prefab");

LABELS({"GuildWarRoundSettlement", "last round"}, {"GuildWarRoundSettlement/ownGuild", hiddenLabel},
       {"GuildWarRoundSettlement/rival", hiddenLabel});

ICON_LABELS({"attackPanel", ""}, {"defencePanel", ""});

}  // namespace
}  // namespace club::guildWar
