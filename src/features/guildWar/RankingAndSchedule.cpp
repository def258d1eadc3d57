// Shows the ranking and the battles of a guild war.
#include "core/Lang.h"
#include "features/guildWar/Battle.h"
#include "features/guildWar/GuildWar.h"
#include "host/Labels.h"
#include "libs/Order.h"
#include "tessel/BaseCtrl.h"
#include "tessel/control/ButtonGroup.h"
#include "tessel/control/ListView.h"
#include "tessel/control/RankMark.h"
#include "tessel/control/refill.h"
#include "tessel/dialog/DialogView.h"

namespace club::guildWar {
namespace {

constexpr Color ownColor{1, 1, 0.57}, otherColor{1, 1, 1, 0.8};
constexpr double rowHeight = 53, titleHeight = 85;

constexpr const char *rankingTab = "guildWarRank", *scheduleTab = "guildWar", *ownRoundsTab = "myWar";

// ---- The ranking ----

struct RankRow : View {
  Ui<RankMark> place{this, "place"};
  Ui<Text> name{this, "name"}, active{this, "active"}, won{this, "won"}, captured{this, "captured"},
      seized{this, "seized"}, round{this, "round"};
  Ui<Node> highlight{this, "highlight"};
};

// ---- The schedule ----

struct BattleRow : View {
  Ui<Text> attacker{this, "attacker"}, defender{this, "defender"}, seized{this, "seized"},
      captured{this, "captured"}, atkBuff{this, "atkBuff"}, defBuff{this, "defBuff"};
  Ui<Node> attackerWins{this, "attackerWins"}, defenderWins{this, "defenderWins"};

  void initView(const Battle& battle, const WarRecord& war, bool hasBegun) {
    showGuildName(*attacker, battle.attacker(), war, ownColor, otherColor);
    showGuildName(*defender, battle.defender(), war, ownColor, otherColor);
    seized->set(battle.wonAttackCount());
    captured->set(battle.captureCount());
    showBuff(*atkBuff, "guild_war_attack", battle.record["atkBuff"]);
    showBuff(*defBuff, "guild_war_defense", battle.record["defBuff"]);
    attackerWins->show(hasBegun && battle.isWon());
    defenderWins->show(hasBegun && battle.isLost());
  }
};

struct RoundBlock : View {
  Ui<Text> title{this, "title"};
  Ui<Node> battles{this, "battles"};
};

// ---- The battles of the player's guild ----

struct OwnBattle : View {
  Ui<BattleView> battle{this, "battle"};
  Ui<Text> pending{this, "pending"};

  void initView(const Battle& ownBattle, const WarRecord& war, int roundsAhead) {
    battle->initView(ownBattle, war);
    // The texts' keys are swapped: "guild_war_capture" is about attacks, and "guild_war_seize" about posts.
    battle->seized->set(trans("guild_war_capture", ownBattle.wonAttackCount()));
    battle->captured->set(trans("guild_war_seize", ownBattle.captureCount()));
    pending->show(roundsAhead > 0);
    pending->set(trans(roundsAhead == 1 ? "guild_war_begin" : "guild_war_no_begin"));
    if (roundsAhead <= 0) return;
    battle->win->hide();
    battle->lose->hide();
    battle->seized->hide();
    battle->captured->hide();
  }
};

struct OwnRound : View {
  Ui<Text> title{this, "title"};
  Ui<Node> line1{this, "line1"}, line2{this, "line2"};
  Ui<OwnBattle> attack{line1, "attack"}, defence{line2, "defence"};
  Ui<VmButton> btnAtkBuff{this, "btnAtkBuff"}, btnDefBuff{this, "btnDefBuff"};
};

// ---- The dialog ----

struct RankingAndScheduleView : DialogView {
  Ui<BackButton> btnClose{this, "btnClose"};
  Ui<Text> title{this, "title"};
  Ui<ButtonGroup> tabs{this, "tabs", ButtonGroup::Names{rankingTab, scheduleTab, ownRoundsTab}};
  Ui<ListView<RankRow>> ranks{this, "ranks", ListLayout{.view = {900, 420}, .cell = {900, 60}}};
  Ui<MixedListView<Round>> schedule{this, "schedule", ListLayout{.view = {900, 460}, .cell = {900, 60}}};
  Ui<ListView<OwnRound, Round>> ownRounds{this, "ownRounds",
                                          ListLayout{.view = {900, 460}, .cell = {900, 170}}};
};

struct RankingAndScheduleCtrl : CtrlOf<RankingAndScheduleView> {
  WarRecord schedule;
  WarStatus war;

  RankingAndScheduleCtrl() { dialogStatus.closesOnOutsideTouch = false; }

  void init() override {
    for (const char* tab : {rankingTab, scheduleTab, ownRoundsTab})
      view->tabs->bindMenuItem(tab, [this, tab] { showTab(tab); });
    view->ranks->fill = [this](RankRow& row, const Value& guild, size_t index) {
      row.place->initView(index + 1);
      row.name->setUserText(schedule.guild(guild["gid"]).name());
      row.active->set(guild["active"].num());
      row.won->set(guild["successCnt"].num());
      row.captured->set(guild["captureCnt"].num());
      row.seized->set(guild["seizeCnt"].num());
      row.round->set(schedule.record["round"]);
      row.highlight->show(isOwnGuild(guild["gid"]));
    };
    view->schedule->defineRowKind<RoundBlock>(0, titleHeight, [this](RoundBlock& block, const Round& round) {
      block.title->set(trans("round_num", round.number));
      refill<BattleRow>(*block.battles, round.battles(), [this, &round](BattleRow& row, const Value& battle) {
        row.initView({battle}, schedule, round.number <= schedule.record["round"].toint());
      });
    });
    view->schedule->length = [](const Round& round) {
      return titleHeight + rowHeight * static_cast<double>(round.battles().size());
    };
    view->ownRounds->fill = [this](OwnRound& row, const Round& round) { showOwn(row, round); };
  }
  void refresh() override {
    std::tie(schedule, war) = RankingAndSchedule.read(args);
    view->title->set(trans("guild_index_data", schedule.period()));
    view->ranks->refresh(valuesInKeyOrder(schedule.record["rank"]));
    view->schedule->refresh(schedule.rounds());
    view->ownRounds->refresh(schedule.rounds());
    showTab(rankingTab);
  }

  void showTab(const std::string& tab) {
    view->tabs->selectMenuItem(tab);
    view->ranks->show(tab == rankingTab);
    view->schedule->show(tab == scheduleTab);
    view->ownRounds->show(tab == ownRoundsTab);
  }

  void showOwn(OwnRound& row, const Round& round) {
    const int roundsAhead = round.number - schedule.record["round"].toint(), state = war.state();
    row.title->set(trans("round_num", round.number));
    row.attack->initView(round.ownBattle(true), schedule, roundsAhead);
    row.defence->initView(round.ownBattle(false), schedule, roundsAhead);
    for (const auto& [button, isAttacking] : {std::pair(&*row.btnAtkBuff, true), {&*row.btnDefBuff, false}}) {
      button->show(state == State::PREPARE || state == State::FIGHTING);
      button->onClick([this, isAttacking, number = round.number] {
        const WarStatus roundStatus{war.record.clone()};
        roundStatus.record.set("round", number);
        go(BuffStore, roundStatus, isAttacking);
      });
    }
  }
};
SCREEN(RankingAndSchedule, RankingAndScheduleCtrl,
       "Assets/MorvaneRes/Game/UI/Scene/Guild/Prefab/GuildDataShow.prefab");

LABELS({"ownRounds", ""}, {"GuildDataShow", "war ranking and matches"}, {"tabs/guildWar", "all matches"},
       {"tabs/guildWarRank", "ranking"}, {"tabs/myWar", "your matches"},
       {"GuildDataShow/won", "battles won in attack"}, {"GuildDataShow/captured", "posts captured"},
       {"GuildDataShow/seized", "attacks won"}, {"GuildDataShow/active", "3-day contribution"},
       {"atkBuff", "buff"}, {"defBuff", "buff"}, {"btnAtkBuff", "attack buffs"},
       {"btnDefBuff", "defence buffs"});

ICON_LABELS({"GuildDataShow/highlight", "(yours)"}, {"attackerWins", "the attackers won"},
            {"defenderWins", "the defenders won"});

}  // namespace
}  // namespace club::guildWar
