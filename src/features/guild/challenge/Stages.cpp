// An overview of the guild's challenge: its clubs, the days on which they are open, and the attempts left
#include <algorithm>

#include "core/Lang.h"
#include "core/Tables.h"
#include "core/tableText.h"
#include "features/guild/Pages.h"
#include "features/guild/challenge/ChallengeStage.h"
#include "game/bars/InfoBar.h"
#include "host/Host.h"
#include "host/Labels.h"
#include "host/TerminalOnlyText.h"
#include "host/UnseenAnimations.h"
#include "libs/Text.h"
#include "rules/GameRules.h"
#include "tessel/BaseCtrl.h"
#include "tessel/control/addPart.h"
#include "tessel/dialog/RulesDialog.h"

namespace club::guild {
namespace {

constexpr double cardDelay = 0.05;  // seconds

std::string namesOf(const Value& weekdays) {
  std::vector<std::string> names;
  for (const Value& day : weekdays.items()) names.push_back(trans("weekday_" + day.text()));
  return join(names, "/");
}

struct StageCard : View {
  Ui<Animator> card{
      this, "card",
      Clips{{"GuildChallengeItem", 0.3}, {"GuildChallengeItem2", 0.3}, {"GuildChallengeItemIdle", 0.3}}};
  Ui<VmButton> body{card, "content"};
  Ui<Text> name{body, "name"}, name2{body, "name2"}, days{body, "openDays"}, tries{body, "leftCount"};
  Ui<Node> doubled{body, "double"}, redPoint{body, "redPoint"}, selected{body, "selected"};
  Ui<VmButton> btnEntry{body, "btnEntry"};
  Ui<TerminalOnlyText> difficulty{btnEntry, "difficulty"};
  Ui<Node> rewards{body, "rewards"};

  void initView(const ChallengeStage& stage) {
    const Value row = tables()["GuildChallengeBase"][stage.id()];
    const bool isOpen = stage.isOpen();
    name->set(tableText(row["name"], row["fullName"]));
    name2->set(row["name2"]);
    tries->set("<i>" + trans("challenge_leftCount2", stage.attemptsLeft()) + "</i>");
    days->set("<i>" + trans("guild_challengeWeek") + namesOf(row["openTime"]) + ' ' +
              trans("guild_challengeOpen") + "</i>");
    days->show(!isOpen);
    tries->show(isOpen);
    btnEntry->show(isOpen);
    doubled->show(isOpen && stage.record["doubled"].num() > 0);
    redPoint->show(stage.attemptsLeft() > 0);
    const int recommendedDifficulty = std::max(1, stage.record["recommandDiff"].toint());
    difficulty->set(recommendedDifficulty);
    // Phones preview the best rewards. The terminal shows them beside `difficulty`, so they must match it.
    const int previewedDifficulty =
        host().options().rendersGraphics ? difficultyCount : recommendedDifficulty;
    showPrizes(*rewards, stage.row(previewedDifficulty), true);
    btnEntry->onClick([stage, recommendedDifficulty] { go(EnterStage, stage, recommendedDifficulty); });
    mark(false);
    run(appear(stage.number()));
  }
  void mark(bool isChosen) { selected->show(isChosen); }

  Task<> appear(int number) {
    const ClickLock entering{this};
    card->hide();
    co_await pauseForAnimation(cardDelay * (number - 1));
    card->show();
    card->play("GuildChallengeItem");
  }
};

constexpr const char* rules = "Assets/MorvaneRes/Game/UI/Scene/Guild/Prefab/ChallengeRuleBoard.prefab";
REGISTER_VIEW(RulesDialog, "", rules);

struct StagesView : View {
  Ui<InfoBar> infoBar{this, "infoBar"};
  Ui<VmButton> btnHelp{this, "btnHelp"};
  Ui<Node> content{this, "stages"};
  Ui<Text> title{content, "title"};
  const Parts<StageCard> cards = addParts<StageCard>(*content, "stage", challengeStageCount);

  void initView(const Value& info) {
    const Value war = info["extraReward"]["war"];
    content->show();
    title->set(war.isAbsent() ? ""
                              : trans("guild_challenge_tips_1") + namesOf(war["weeks"]) + ' ' +
                                    trans("guild_challenge_tips_2", trans("number_" + war["level"].text())));
    for (const ChallengeStage& stage : stagesOf(info)) {
      StageCard& card = *cards[stage.number() - 1];
      card.initView(stage);
      card.body->onClickIf([isOpen = stage.isOpen()] { return isOpen; }, [this, &card] { choose(card); });
    }
  }
  void choose(const StageCard& selectedCard) {
    for (const auto& card : cards) {
      card->mark(&*card == &selectedCard);
      card->card->play(&*card == &selectedCard ? "GuildChallengeItem2" : "GuildChallengeItemIdle");
    }
  }
};

struct StagesCtrl : CtrlOf<StagesView> {
  void init() override {
    view->btnHelp->onClick([] { showRules(rules, trans("guild_challengeRules")); });
  }
  void refresh() override { view->content->hide(); }
  void onEnterScene() override { whileShown.run(load()); }
  void onNewDay() override { whileShown.run(load()); }

  Task<> load() {
    const Reply info = co_await challengeInfo();
    if (info.success) view->initView(info.val);
  }
};
SCREEN(GuildChallenge, StagesCtrl, "Assets/MorvaneRes/Game/UI/Scene/Guild/Prefab/GuildChallenge.prefab");

LABELS({"btnEntry", "play"}, {"GuildChallengeCtrl", "challenge"});

ROLES({"stages/btnEntry", mainActionRole});

ICON_LABELS({"double", "(double rewards)"});

}  // namespace
}  // namespace club::guild
