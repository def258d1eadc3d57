// The rules of guild wars, the current phase of the war, and the rewards at each level
#include "core/GameRules.h"
#include "core/Lang.h"
#include "core/Tables.h"
#include "features/guildWar/GuildWar.h"
#include "game/items/ItemBox.h"
#include "game/items/RewardRow.h"
#include "host/Labels.h"
#include "tessel/BaseCtrl.h"
#include "tessel/control/ButtonGroup.h"
#include "tessel/control/addPart.h"
#include "tessel/control/refill.h"
#include "tessel/dialog/DialogView.h"
#include "tessel/dialog/RulesDialog.h"

namespace club::guildWar {
namespace {

constexpr const char *tabs[] = {"flow", "reward", "selfReward", "playDesc"},
                     *stages[] = {"first", "second", "third", "forth", "fifth", "sixth", "seventh", "eighth"};
constexpr int signUp = 0, wait = 1, firstRound = 2, none = -1;

int stageOf(const WarStatus& war) {
  switch (war.state()) {
    case State::NOTSIGN: return signUp;
    case State::SIGNED:
    case State::GROUPING:
    case State::PREPARE: return wait;
    case State::FIGHTING: {
      const int round = war.round();
      return round >= 1 && round <= roundCount ? firstRound + round - 1 : none;
    }
    default: return none;
  }
}

struct FloorRow : View {
  Ui<Image> background{this, "background"}, effect{this, "effect"};
  Ui<Text> level{this, "level"}, note{this, "note"};
  Ui<ItemBox> box{this, "box"};
  Ui<Node> contents{this, "contents"};

  void initView(int floor) {
    const std::string number = std::to_string(floor);
    const GameItem gift =
        GameItem::offered("item", {{"id", tables()["GuildWar"][number]["itemId"]}, {"num", 1}});
    background->sprite = "Assets/MorvaneRes/Game/UI/Scene/Guild/Image/GuildWar/" + number + ".png";
    effect->show(floor > 1);
    effect->sprite = "Assets/MorvaneRes/Game/UI/Scene/Guild/Prefab/GuildWar/Effect" + number + ".prefab";
    level->set(trans("guildwar_level", floor));
    note->set(noteOf(floor));
    box->initView(gift, {.count = false, .detail = false});
    contents->clearChildren();
    for (const Value& content : gift.getItemContent()) appendRewards(*contents, content["contents"]);
  }

 private:
  static std::string noteOf(int floor) {
    switch (floor) {
      case 5: return trans("guild_desc_7");
      case 6: return trans("guild_desc_6");
      case 7: return trans("guild_desc_5");
      default: return "";
    }
  }
};

struct StageView : View {
  Ui<Text> label{this, "label"};
  Ui<Node> now{this, "now"};
};

constexpr const char* inFull = "Assets/MorvaneRes/Game/UI/Scene/Guild/Prefab/GuildWarDescBoard.prefab";
REGISTER_VIEW(RulesDialog, "", inFull);

struct RulesView : DialogView {
  Ui<BackButton> btnClose{this, "btnClose"};
  Ui<VmButton> btnHelp{this, "btnHelp"};
  Ui<ButtonGroup> menu{this, "menu", ButtonGroup::Names(std::begin(tabs), std::end(tabs))};
  Ui<Node> flow{this, "flowPage"}, reward{this, "rewardPage"}, floors{this, "selfRewardPage"},
      playDesc{this, "playDescPage"};
  Ui<Text> rewardText{reward, "rewardText"}, playText{playDesc, "playText"};

  RulesView() {
    rewardText->set(trans("guildwar_rewardRules"));
    playText->set(trans("guildwar_playRules"));
    for (int stage = 0; stage < static_cast<int>(std::size(stages)); ++stage) {
      stages_.push_back(addPart<StageView>(*flow, stages[stage]));
      stages_.back()->label->set(stage == signUp ? trans("guildwar_EnrollTitle")
                                 : stage == wait ? trans("guildwar_enrollBtn4")
                                                 : trans("guildwar_round", localizedNumber(stage - wait)));
    }
  }
  void showStage(int current) {
    for (int stage = 0; stage < static_cast<int>(stages_.size()); ++stage)
      stages_[stage]->now->show(stage == current);
  }
  void showTab(const std::string& tab) {
    menu->selectMenuItem(tab);
    for (Node* page : {&*flow, &*reward, &*floors, &*playDesc}) page->show(page->name == tab + "Page");
  }

 private:
  Parts<StageView> stages_;
};

struct RulesCtrl : CtrlOf<RulesView> {
  RulesCtrl() { dialogStatus.touchClose = false; }

  void init() override {
    for (const char* tab : tabs) view->menu->bindMenuItem(tab, [this, tab] { view->showTab(tab); });
    view->btnHelp->onClick([] { showRules(inFull, trans("guildwar_rules")); });
    std::vector<int> fromTheTop;
    for (int floor = levelCount; floor >= 1; --floor) fromTheTop.push_back(floor);
    refill<FloorRow>(*view->floors, fromTheTop);
  }
  void refresh() override {
    view->showStage(stageOf(Rules.read(args)));
    view->showTab("selfReward");
  }
};
SCREEN(Rules, RulesCtrl, "Assets/MorvaneRes/Game/UI/Scene/Guild/Prefab/GuildWarDesc.prefab");

LABELS({"GuildWarDesc", "war rules"}, {"GuildWarDescBoard", "war rules"}, {"menu/playDesc", "how to play"},
       {"menu/flow", "overview"}, {"menu/selfReward", "your rewards"}, {"selfReward", "your rewards"},
       {"selfRewardPage", "your rewards"});

ICON_LABELS({"now", "(now)"});

}  // namespace
}  // namespace club::guildWar
