// Lets the player select a difficulty and play against one club of the guild's challenge.
#include <algorithm>

#include "core/Lang.h"
#include "features/guild/Pages.h"
#include "features/guild/challenge/ChallengeStage.h"
#include "game/account/Records.h"
#include "game/bars/InfoBar.h"
#include "game/pay/MatchCostView.h"
#include "host/Labels.h"
#include "rules/GameRules.h"
#include "tessel/BaseCtrl.h"
#include "tessel/Popups.h"
#include "tessel/control/ButtonGroup.h"
#include "tessel/control/addPart.h"

namespace club::guild {
namespace {

const MatchCost matchCost{.energy = challengeEnergy}, sweepCost{.energy = challengeEnergy, .tickets = 1};
constexpr const char* pictures = "Assets/MorvaneRes/Game/UI/Scene/Guild/Image/GuildInstance/GuildInsBg_";

constexpr const char* tabs[difficultyCount] = {"diff1", "diff2", "diff3", "diff4", "diff5", "diff6", "diff7"};

struct StageView : View {
  Ui<InfoBar> infoBar{this, "infoBar"};
  Ui<Image> picture{this, "picture"};
  Ui<Text> title{this, "title"}, name{this, "name"}, power{this, "power"}, tries{this, "leftCount"};
  Ui<ButtonGroup> menu{this, "menu", ButtonGroup::Names(std::begin(tabs), std::end(tabs))};
  Ui<Node> stars[3]{{this, "star1"}, {this, "star2"}, {this, "star3"}};
  Ui<Node> vip{this, "vip"};
  Ui<Text> vipText{vip, "vipText"};
  Ui<Node> rewards{this, "rewards"};
  Ui<VmButton> btnStart{this, "btnStart"}, btnSweep{this, "btnSweep"};
  Ui<Text> sweepText{btnSweep, "sweepText"};
  Ui<TerminalLabel> lockedMark{btnSweep, "(locked)"}, noneLeft{btnStart, "(locked)"};
  Ui<MatchCostView> costOfMatch{btnStart, "matchCost"}, costOfSweep{btnSweep, "matchCost"};

  StageView() {
    for (const char* tab : tabs)
      for (const char* mark : {"double", "notReached"}) addPart<Node>(*menu->button(tab), mark)->hide();
    sweepText->set(trans("sweep"));
    costOfMatch->initView(matchCost);
    costOfSweep->initView(sweepCost);
  }

  void initView(const ChallengeStage& stage, int difficulty) {
    const std::string number = std::to_string(stage.number());
    const Value row = stage.row(difficulty), vipBonus = stage.record["vip"];
    const int starCount = stage.stars(difficulty);
    picture->sprite = pictures + number + ".png";
    title->set(trans("guild_challenge_tilte_" + number));
    name->set(trans("guildChallenge_name") + number);
    power->set(trans("guildChall_power", row["power"]));
    tries->set(trans("challenge_leftCount", stage.attemptsLeft()));
    noneLeft->show(stage.attemptsLeft() <= 0);
    for (int i = 0; i < 3; ++i) stars[i]->show(i < starCount);
    vip->show(vipBonus.num() > 0);
    vipText->set("+" + vipBonus.text() + "%");
    btnSweep->show(stage.record["sweep"].isTruthy());
    sweepText->show(starCount == starsNeededForSweep);
    lockedMark->show(starCount < starsNeededForSweep);
    for (int i = 0; i < difficultyCount; ++i) {
      menu->button(tabs[i])->find("double")->show(i < stage.record["doubled"].num());
      menu->button(tabs[i])->find("notReached")->show(i >= stage.highestUnlockedDifficulty());
    }
    menu->selectMenuItem(tabs[difficulty - 1]);
    showPrizes(*rewards, row);
  }
};

struct StageCtrl : CtrlOf<StageView> {
  ChallengeStage stage;
  int difficulty = 1;

  void init() override {
    for (int i = 0; i < difficultyCount; ++i)
      view->menu->bindMenuItem(tabs[i], [this, i] {
        difficulty = i + 1;
        view->initView(stage, difficulty);
      });
    view->btnStart->onClick([this] { run(start()); });
    view->btnSweep->onClick([this] { run(sweep()); });
  }
  void refresh() override {
    std::tie(stage, difficulty) = EnterStage.read(args);
    difficulty = std::clamp(savedStateOr(difficulty).toint(), 1, difficultyCount);
    view->initView(stage, difficulty);
  }
  void onEnterScene() override {
    whileShown.on(StageChanged, [this] { view->initView(stage, difficulty); });
  }
  void onNewDay() override { whileShown.run(reload()); }
  Value stateToSave() override { return difficulty; }

  Task<> reload() {
    const Reply info = co_await challengeInfo();
    if (!info.success) co_return;
    for (const ChallengeStage& today : stagesOf(info.val))
      if (today.id() == stage.id()) replaceContent(stage.record, today.record);
    view->initView(stage, difficulty);
  }

  bool hasAttempts() const {
    if (stage.attemptsLeft() <= 0) showToast("challenge_noneCount");
    return stage.attemptsLeft() > 0;
  }

  Task<> start() {
    // A stage that closed at midnight isn't locked, but has no attempts left.
    if (stage.isOpen() && stage.highestUnlockedDifficulty() < difficulty)
      showToast("challenge_diffLock");
    else if (hasAttempts() && co_await requireMatchCost(matchCost))
      launch(play(stage, difficulty));
  }

  Task<> sweep() {
    if (stage.stars(difficulty) < starsNeededForSweep)
      showToast("challenge_sweepLock");
    else if (hasAttempts() && co_await requireMatchCost(sweepCost))
      launch(sweepChallenge(stage, difficulty));
  }
};
SCREEN(EnterStage, StageCtrl, "Assets/MorvaneRes/Game/UI/Scene/Guild/Prefab/GuildChallengeEnter.prefab");

LABELS({"GuildChallengeEnterCtrl", "challenge"}, {"GuildChallengeEnter/rewards", "possible rewards"},
       {"menu/diff1", "difficulty 1"}, {"menu/diff2", "difficulty 2"}, {"menu/diff3", "difficulty 3"},
       {"menu/diff4", "difficulty 4"}, {"menu/diff5", "difficulty 5"}, {"menu/diff6", "difficulty 6"},
       {"menu/diff7", "difficulty 7"}, {"vipText", "VIP bonus on money and diamonds"},
       {"GuildChallengeEnter/sweepText", hiddenLabel},
       {"GuildChallengeEnter/btnSweep", "rush without playing"});

ROLES({"GuildChallengeEnter/btnStart", mainActionRole},
      {"GuildChallengeEnter/leftCount", mainActionDetailRole}, {"GuildChallengeEnter/star", suffixRole},
      {"GuildChallengeEnter/star1", ""});

ICON_LABELS({"notReached", "(locked)"}, {"GuildChallengeEnter/star", "*"});

}  // namespace
}  // namespace club::guild
