// The rules and rewards of guild wars
#include "core/Lang.h"
#include "core/Tables.h"
#include "features/guildWar/GuildWar.h"
#include "game/items/ItemBox.h"
#include "game/items/RewardRow.h"
#include "host/Labels.h"
#include "rules/GameRules.h"
#include "tessel/BaseCtrl.h"
#include "tessel/control/ButtonGroup.h"
#include "tessel/control/addPart.h"
#include "tessel/control/refill.h"
#include "tessel/dialog/DialogView.h"
#include "tessel/dialog/RulesDialog.h"

namespace club::guildWar {
namespace {

constexpr const char *tabs[] = {"flow", "reward", "selfReward", "playDesc"},
                     *phases[] = {"first", "second", "third", "forth", "fifth", "sixth", "seventh", "eighth"};
constexpr int signUpPhase = 0, waitingPhase = 1, firstRoundPhase = 2, noPhase = -1;

int phaseOf(const WarStatus& war) {
  switch (war.state()) {
    case State::NOT_SIGNED: return signUpPhase;
    case State::SIGNED:
    case State::GROUPING:
    case State::PREPARE: return waitingPhase;
    case State::FIGHTING: {
      const int round = war.round();
      return round >= 1 && round <= roundCount ? firstRoundPhase + round - 1 : noPhase;
    }
    default: return noPhase;  // intended after a war, although the next sign-up is open
  }
}

struct LevelRow : View {
  Ui<Image> background{this, "background"}, effect{this, "effect"};
  Ui<Text> level{this, "level"}, note{this, "note"};
  Ui<ItemBox> box{this, "box"};
  Ui<Node> contents{this, "contents"};

  void initView(int warLevel) {
    const std::string number = std::to_string(warLevel);
    const GameItem gift =
        GameItem::offered("item", {{"id", tables()["GuildWar"][number]["itemId"]}, {"num", 1}});
    background->sprite = "Assets/MorvaneRes/Game/UI/Scene/Guild/Image/GuildWar/" + number + ".png";
    effect->show(warLevel > 1);
    effect->sprite = "Assets/MorvaneRes/Game/UI/Scene/Guild/Prefab/GuildWar/Effect" + number + ".prefab";
    level->set(trans("guildwar_level", warLevel));
    note->set(levelNote(warLevel));
    box->initView(gift, {.showsCount = false, .opensDetails = false});
    contents->clearChildren();
    for (const Value& content : gift.getItemContent()) appendRewards(*contents, content["contents"]);
  }

 private:
  // Explains how to unlock the level. The numbers in the keys count down.
  static std::string levelNote(int warLevel) {
    switch (warLevel) {
      case 5: return trans("guild_desc_7");
      case 6: return trans("guild_desc_6");
      case 7: return trans("guild_desc_5");
      default: return "";
    }
  }
};

struct PhaseView : View {
  Ui<Text> label{this, "label"};
  Ui<Node> now{this, "now"};
};

constexpr const char* fullRules = "Assets/MorvaneRes/Game/UI/Scene/Guild/Prefab/GuildWarDescBoard.prefab";
REGISTER_VIEW(RulesDialog, "", fullRules);

struct RulesView : DialogView {
  Ui<BackButton> btnClose{this, "btnClose"};
  Ui<VmButton> btnHelp{this, "btnHelp"};
  Ui<ButtonGroup> menu{this, "menu", ButtonGroup::Names(std::begin(tabs), std::end(tabs))};
  Ui<Node> flow{this, "flowPage"}, reward{this, "rewardPage"}, levels{this, "selfRewardPage"},
      playDesc{this, "playDescPage"};
  Ui<Text> rewardText{reward, "rewardText"}, playText{playDesc, "playText"};

  RulesView() {
    rewardText->set(trans("guildwar_rewardRules"));
    playText->set(trans("guildwar_playRules"));
    for (int phase = 0; phase < static_cast<int>(std::size(phases)); ++phase) {
      phaseRows.push_back(addPart<PhaseView>(*flow, phases[phase]));
      phaseRows.back()->label->set(phase == signUpPhase ? trans("guildwar_EnrollTitle")
                                   : phase == waitingPhase
                                       ? trans("guildwar_enrollBtn4")
                                       : trans("guildwar_round", numeralText(phase - waitingPhase)));
    }
  }
  void showPhase(int current) {
    for (int phase = 0; phase < static_cast<int>(phaseRows.size()); ++phase)
      phaseRows[phase]->now->show(phase == current);
  }
  void showTab(const std::string& tab) {
    menu->selectMenuItem(tab);
    for (Node* page : {&*flow, &*reward, &*levels, &*playDesc}) page->show(page->objectName == tab + "Page");
  }

 private:
  Parts<PhaseView> phaseRows;
};

struct RulesCtrl : CtrlOf<RulesView> {
  RulesCtrl() { dialogStatus.closesOnOutsideTouch = false; }

  void init() override {
    for (const char* tab : tabs) view->menu->bindMenuItem(tab, [this, tab] { view->showTab(tab); });
    view->btnHelp->onClick([] { showRules(fullRules, trans("guildwar_rules")); });
    std::vector<int> descendingLevels;
    for (int warLevel = warLevelCount; warLevel >= 1; --warLevel) descendingLevels.push_back(warLevel);
    refill<LevelRow>(*view->levels, descendingLevels);
  }
  void refresh() override {
    view->showPhase(phaseOf(Rules.read(args)));
    view->showTab("selfReward");
  }
};
SCREEN(Rules, RulesCtrl, "Assets/MorvaneRes/Game/UI/Scene/Guild/Prefab/GuildWarDesc.prefab");

LABELS({"GuildWarDesc", "war rules"}, {"GuildWarDescBoard", "war rules"}, {"menu/playDesc", "how to play"},
       {"menu/flow", "rounds"}, {"menu/reward", "rewards"}, {"selfReward", "boxes by war level"},
       {"selfRewardPage", "boxes by war level"}, {"GuildWarDesc/btnHelp", "who does what"},
       {"flowPage", "rounds"}, {"flowPage/first", ""}, {"flowPage/second", ""}, {"flowPage/third", ""},
       {"flowPage/forth", ""}, {"flowPage/fifth", ""}, {"flowPage/sixth", ""}, {"flowPage/seventh", ""},
       {"flowPage/eighth", ""});

ICON_LABELS({"now", "(now)"});

}  // namespace
}  // namespace club::guildWar
