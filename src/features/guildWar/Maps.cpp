// The war while it is fought. In each round the own guild attacks one and is attacked by another: each of
// these battles has a map with the posts of the guild that is attacked.
#include <cmath>

#include "core/Format.h"
#include "core/Lang.h"
#include "core/Tables.h"
#include "features/guild/Guild.h"
#include "features/guildWar/Battle.h"
#include "features/guildWar/Posts.h"
#include "game/AssetFinder.h"
#include "game/Screens.h"
#include "game/bars/InfoBar.h"
#include "game/requests/GuildWar.h"
#include "host/Words.h"
#include "tessel/BaseCtrl.h"

namespace club::guildWar {
namespace {

constexpr int capturesToWin = 7;

struct MapView : View {
  Ui<InfoBar> infoBar{this, "infoBar"};
  Ui<Text> levelRound{this, "levelRound"}, period{this, "period"}, time{this, "time"}, seized{this, "seized"},
      captured{this, "captured"}, atkBuff{this, "atkBuff"}, defBuff{this, "defBuff"};
  Ui<VmButton> btnRival{this, "btnRival"};
  Ui<Image> rivalLogo{btnRival, "logo"};
  Ui<Text> rivalName{btnRival, "name"};
  Ui<VmButton> btnDesc{this, "btnDesc"}, btnSchedule{this, "btnSchedule"}, btnShop{this, "btnShop"},
      btnMyData{this, "btnMyData"}, btnArrow{this, "btnArrow"};
  Ui<PostsView> posts{this, "posts"};
  Ui<Animator> ending{this, "ending", Clips{{"GuildWarAttackPosition", 1}, {"GuildWarDefencePosition", 1}}};

  void initView(const Value& map, const Value& rival) {
    const Value round = map["warInfo"]["detail"];
    levelRound->set(trans("guildwar_round2", numberWord(round["level"]), numberWord(round["round"])));
    period->set(trans("guildwar_period", round["period"]));
    const Duration left = convertSecondToTimeTable(std::round(round["remainTime"].num()));
    time->set(Value(left.hour).text() + ":" + Value(left.minute).text());
    seized->set(round["seizeCnt"].num());
    captured->set(round["captureCnt"].num());
    rivalLogo->sprite = getGuildIcon("GuildLogo" + rival["eid"].text());
    rivalName->say(rival["name"]);
    showBuffs(map["warInfo"]);
    for (Node* node : {static_cast<Node*>(&*btnRival), static_cast<Node*>(&*posts)}) node->show();
    posts->initView(map["guards"], true);
  }
  void showBuffs(const Value& sides) {
    showBuff(*atkBuff, "guild_war_attack", sides["atk"]["buff"]["atkBuff"]);
    showBuff(*defBuff, "guild_war_defense", sides["def"]["buff"]["defBuff"]);
  }
};

// What the maps have in common. A map is asked for at each showing.
template <class View>
struct MapCtrl : CtrlOf<View> {
  const bool attacks;
  const Endpoint<0>& ask;
  Value map;

  MapCtrl(bool attacking, const Endpoint<0>& request) : attacks(attacking), ask(request) {}

  Value round() const { return map["warInfo"]["detail"]; }
  Value rival() const { return map["warInfo"][attacks ? "def" : "atk"]["guild"]; }

  void init() override {
    View& view = *this->view;
    const auto onceKnown = [this](VmButton& button, auto work) {
      button.onClick([this, work] {
        if (map.isRecord()) work();
      });
    };
    view.infoBar->btnBack->onClick([this] { onBack(); });
    view.btnMyData->onClick([] { go(RecentWars); });
    onceKnown(*view.btnDesc, [this] { go(Rules, round()); });
    onceKnown(*view.btnSchedule, [this] { this->run(showBoards(round())); });
    onceKnown(*view.btnShop, [this] { go(BuffStore, round(), attacks); });
    onceKnown(*view.btnRival, [this] { go(ShowGuild, rival()[attacks ? "defGid" : "atkGid"]); });
    onceKnown(*view.btnArrow, [this] { attacks ? go(DefenceMap) : go(AttackMap, Value()); });
    view.posts->chosen = [this](int post) { go(PostDetail, post, map, attacks); };
  }
  bool onBack() override { return this->run(leaveMap()), true; }
  // To the guild's home; where the server won't tell of the guild, the way he came.
  Task<> leaveMap() {
    if (!co_await guild::enter()) back();
  }

  void onEnterScene() override {
    this->shown.on(MapChanged, [this] { this->shown.run(load()); });
    this->shown.on(BuffBought, [this](int ofRound, const Value& buff) { takeBuff(ofRound, buff); });
    this->shown.run(load());
  }

  Task<> load() {
    this->view->posts->hide();
    this->view->btnRival->hide();
    const Reply told = co_await ask();
    if (!told.success) co_return;
    map = told.val;
    round().set("state", State::FIGHTING);
    this->view->initView(map, rival());
    if (round()["captureCnt"].num() >= capturesToWin)
      this->view->ending->play(attacks ? "GuildWarAttackPosition" : "GuildWarDefencePosition");
    onLoaded();
  }
  virtual void onLoaded() {}

  // Of one's own side in this round
  void takeBuff(int ofRound, const Value& buff) {
    const bool helpsAttack = tables()["GuildWarBuff"][buff]["type"] == "atk";
    if (!map.isRecord() || ofRound != round()["round"].toint() || helpsAttack != attacks) return;
    const Value side = map["warInfo"][attacks ? "atk" : "def"];
    if (!side["buff"].isRecord()) side.set("buff", Value::record());
    side["buff"].set(attacks ? "atkBuff" : "defBuff", buff);
    this->view->showBuffs(map["warInfo"]);
  }
};

// ---- The own attack ----

struct AttackView : MapView {
  Ui<Text> attacksLeft{this, "attacksLeft"};
  Ui<VmButton> btnDetail{this, "btnDetail"};
};

struct AttackCtrl : MapCtrl<AttackView> {
  AttackCtrl() : MapCtrl(true, req::getGuildWarAttackInfo) {}

  void init() override {
    MapCtrl::init();
    view->btnDetail->onClick([] { go(Fighters); });
  }

  void onLoaded() override {
    const double left = map["countLimit"].num() - map["warCnt"].num();
    view->attacksLeft->set(trans("guildwar_warCnt", round()["isSeized"].truth() ? 0 : left));
    const Value settlement = AttackMap.read(args);
    if (!settlement.isRecord() || settlement["hasShow"].truth()) return;
    settlement.set("hasShow", true);
    go(RoundResult, settlement);
  }
};
SCREEN(AttackMap, AttackCtrl, "Assets/MorvaneRes/Game/UI/Scene/Guild/Prefab/GuildWar/GuildWarAttack.prefab");

// ---- The attack on one's own ----

struct DefenceView : MapView {};

struct DefenceCtrl : MapCtrl<DefenceView> {
  DefenceCtrl() : MapCtrl(false, req::getGuildWarDefenceInfo) {}

  void onEnterScene() override {
    MapCtrl::onEnterScene();
    shown.on(Deployed, [this](const Value& guards) {
      map.set("guards", guards);
      view->posts->initView(guards, true);
    });
  }
};
SCREEN(DefenceMap, DefenceCtrl,
       "Assets/MorvaneRes/Game/UI/Scene/Guild/Prefab/GuildWar/GuildWarDefence.prefab");

WORDS({"GuildWarAttack/btnArrow", "to the defence"}, {"GuildWarAttack/btnDetail", "who can attack"},
      {"GuildWarAttackCtrl", "attack"}, {"GuildWarDefence/btnArrow", "to the attack"},
      {"GuildWarDefenceCtrl", "defence"});

}  // namespace
}  // namespace club::guildWar
