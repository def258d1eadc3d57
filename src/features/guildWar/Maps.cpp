// The two maps of a war: the opponents' posts to attack, and the guild's own posts to defend
#include <algorithm>
#include <cmath>
#include <concepts>

#include "core/Format.h"
#include "core/Lang.h"
#include "features/guildWar/Battle.h"
#include "features/guildWar/Posts.h"
#include "game/Screens.h"
#include "game/bars/InfoBar.h"
#include "host/Labels.h"
#include "host/TerminalOnlyText.h"
#include "rules/GameRules.h"
#include "tessel/BaseCtrl.h"
#include "tessel/control/Timer.h"

namespace club::guildWar {
namespace {

struct MapView : View {
  Ui<InfoBar> infoBar{this, "infoBar"};
  Ui<Text> levelRound{this, "levelRound"}, period{this, "period"}, time{this, "time"}, seized{this, "seized"},
      captured{this, "captured"}, atkBuff{this, "atkBuff"}, defBuff{this, "defBuff"};
  Ui<TerminalOnlyText> timeLeft{this, "the round ends in"};
  Ui<VmButton> btnRival{this, "btnRival"};
  Ui<Image> rivalLogo{btnRival, "logo"};
  Ui<Text> rivalName{btnRival, "name"};
  Ui<VmButton> btnDesc{this, "btnDesc"}, btnSchedule{this, "btnSchedule"}, btnShop{this, "btnShop"},
      btnMyData{this, "btnMyData"}, btnArrow{this, "btnArrow"};
  Ui<PostsView> posts{this, "posts"};
  Ui<Animator> ending{this, "ending", Clips{{"GuildWarAttackPosition", 1}, {"GuildWarDefencePosition", 1}}};

  void initView(const BattleMap& map, const guild::Guild& rival) {
    const WarStatus war = map.war();
    levelRound->set(trans("guildwar_round2", numeralText(war.level()), numeralText(war.round())));
    period->set(trans("guildwar_period", war.period()));
    showTime(std::round(war.record["remainTime"].num()));
    seized->set(war.record["seizeCnt"].num());
    captured->set(war.record["captureCnt"].num());
    rivalLogo->sprite = rival.logo();
    rivalName->setUserText(rival.name());
    showBuffs(map);
    btnRival->show();
    posts->show();
    posts->initView(map.guards(), true);
  }
  void showTime(double secondsLeft) {
    const Duration duration = toDuration(secondsLeft);
    // Intended: without days and leading zeros. `timeLeft` is complete.
    time->set(Value(duration.hour).text() + ":" + Value(duration.minute).text());
    timeLeft->set(formatTimeWithDays(secondsLeft));
  }
  void showBuffs(const BattleMap& map) {
    showBuff(*atkBuff, "guild_war_attack", map.side(true)["buff"]["atkBuff"]);
    showBuff(*defBuff, "guild_war_defense", map.side(false)["buff"]["defBuff"]);
  }
};

template <std::derived_from<MapView> V>
struct MapCtrl : CtrlOf<V> {
  const bool isAttacking;
  const Endpoint<0>& request;
  BattleMap map;
  TaskHandle countdown;

  MapCtrl(bool attacking, const Endpoint<0>& mapRequest) : isAttacking(attacking), request(mapRequest) {}

  guild::Guild rival() const { return {map.side(!isAttacking)["guild"]}; }

  void init() override {
    V& view = *this->view;
    const auto onClickWhenLoaded = [this](VmButton& button, auto action) {
      button.onClickIf([this] { return map.record.isRecord(); }, action);
    };
    view.btnMyData->onClick([] { go(RecentWars); });
    onClickWhenLoaded(*view.btnDesc, [this] { go(Rules, map.war()); });
    onClickWhenLoaded(*view.btnSchedule, [this] { this->run(openRankingAndSchedule(map.war())); });
    onClickWhenLoaded(*view.btnShop, [this] { go(BuffStore, map.war(), isAttacking); });
    onClickWhenLoaded(*view.btnRival,
                      [this] { go(ShowGuild, rival().record[isAttacking ? "defGid" : "atkGid"]); });
    onClickWhenLoaded(*view.btnArrow, [this] {
      if (isAttacking)
        go(DefenceMap);
      else
        go(AttackMap);
    });
    view.posts->onSelect = [this](int post) { go(PostDetail, post, map, isAttacking); };
  }
  bool onBack() override { return this->run(leaveMap()), true; }
  Task<> leaveMap() {
    if (co_await guild::openGuildOrSearch())
      removeWarScreensFromBackStack();
    else
      back();
  }

  void onEnterScene() override {
    this->whileShown.on(MapChanged, [this] { this->whileShown.run(load()); });
    this->whileShown.on(BuffBought, [this](int round, const Value& buff) { addBuff(round, {buff}); });
    this->whileShown.run(load());
  }

  Task<> load() {
    this->view->posts->hide();
    this->view->btnRival->hide();
    const Reply reply = co_await request();
    if (!reply.success) co_return;
    map = {reply.val};
    map.war().record.set("state", State::FIGHTING);  // the reply leaves out the state
    this->view->initView(map, rival());
    if (map.war().record["captureCnt"].num() >= capturesToWin)
      this->view->ending->play(isAttacking ? "GuildWarAttackPosition" : "GuildWarDefencePosition");
    countdown.stop();
    // The server may send 0 shortly before the round ends
    const double remainTime = std::max(1.0, map.war().record["remainTime"].num());
    countdown = this->whileShown.run(openNextPhaseAt(
        refreshTimeAfter(remainTime), [this](double secondsLeft) { this->view->showTime(secondsLeft); }));
    onLoaded();
  }
  virtual void onLoaded() {}

  void addBuff(int round, const Buff& buff) {
    if (!map.record.isRecord() || round != map.war().round() || buff.isForAttack() != isAttacking) return;
    map.side(isAttacking).ensureRecordAt("buff").set(buff.key(), buff.id);
    this->view->showBuffs(map);
  }
};

// ---- Attack ----

struct AttackView : MapView {
  Ui<Text> attacksLeft{this, "attacksLeft"};
  Ui<VmButton> btnDetail{this, "btnDetail"};
};

struct AttackCtrl : MapCtrl<AttackView> {
  AttackCtrl() : MapCtrl(true, getGuildWarAttackInfo) {}

  void init() override {
    MapCtrl::init();
    view->btnDetail->onClick([] { go(Fighters); });
  }

  void onLoaded() override {
    view->attacksLeft->set(trans("guildwar_warCnt", map.attacksLeft()));
    if (const WarRecord last = AttackMap.read(args); last.markAsShown()) go(RoundResult, last);
  }
};
SCREEN(AttackMap, AttackCtrl, "Assets/MorvaneRes/Game/UI/Scene/Guild/Prefab/GuildWar/GuildWarAttack.prefab");

// ---- Defence ----

struct DefenceView : MapView {};

struct DefenceCtrl : MapCtrl<DefenceView> {
  DefenceCtrl() : MapCtrl(false, getGuildWarDefenceInfo) {}

  void onEnterScene() override {
    MapCtrl::onEnterScene();
    whileShown.on(GuardsDeployed, [this](const Value& guards) {
      map.record.set("guards", guards);
      view->posts->initView(guards, true);
    });
  }
};
SCREEN(DefenceMap, DefenceCtrl,
       "Assets/MorvaneRes/Game/UI/Scene/Guild/Prefab/GuildWar/GuildWarDefence.prefab");

static_assert(capturesToWin == 7, "The labels below contain this number.");
LABELS({"GuildWarAttack/btnArrow", "switch to defence"}, {"GuildWarAttack/btnDetail", "attackers"},
       {"GuildWarAttack/btnRival", "opponent:"},
       {"GuildWarAttack/captured", "posts captured # (7 win the battle)"},
       {"GuildWarAttack/posts", "their posts (select one to attack)"},
       {"GuildWarAttack/seized", "attacks won"}, {"GuildWarAttack/time", hiddenLabel},
       {"GuildWarAttackCtrl", "attack"}, {"GuildWarAttack/btnShop", "buffs"},
       {"GuildWarDefence/btnShop", "buffs"}, {"GuildWarDefence/btnArrow", "switch to attack"},
       {"GuildWarDefence/btnRival", "opponent:"},
       {"GuildWarDefence/captured", "posts lost # (7 lose the battle)"},
       {"GuildWarDefence/posts", "your posts (select one to see its guard)"},
       {"GuildWarDefence/seized", "attacks won against you"}, {"GuildWarDefence/time", hiddenLabel},
       {"GuildWarDefenceCtrl", "defence"});

ROLES({"GuildWarAttack/post", mainActionRole}, {"GuildWarDefence/post", mainActionRole});

}  // namespace
}  // namespace club::guildWar
