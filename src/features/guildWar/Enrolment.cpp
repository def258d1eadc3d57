// Lets the player sign up the guild for a war and select the guards.
#include <algorithm>
#include <cmath>

#include "core/Format.h"
#include "core/Lang.h"
#include "features/guildWar/Posts.h"
#include "game/Screens.h"
#include "game/bars/InfoBar.h"
#include "host/Labels.h"
#include "rules/GameRules.h"
#include "tessel/BaseCtrl.h"
#include "tessel/Popups.h"
#include "tessel/control/Stepper.h"
#include "tessel/control/Timer.h"

namespace club::guildWar {
namespace {

constexpr double resultDelay = 0.5;  // seconds
constexpr Color plainColor = rgb(255, 255, 255, 200), signedUpColor = rgb(182, 255, 51);

struct Phase {
  int state;
  const char *hintKey, *buttonKey;
};
constexpr Phase phases[] = {{State::NOT_SIGNED, "guildwar_enrollTip1", "guildwar_enrollBtn1"},
                            {State::FINISHED, "guildwar_enrollTip1", "guildwar_enrollBtn1"},
                            {State::SIGNED, "guildwar_enrollTip3", "guildwar_enrollBtn2"},
                            {State::GROUPING, "guildwar_enrollTip4", "guildwar_enrollBtn3"},
                            {State::PREPARE, "guildwar_enrollTip5", "guildwar_enrollBtn4"}};

const Phase& phaseOf(const WarStatus& war) {
  const auto* phase = std::ranges::find(phases, war.state(), &Phase::state);
  return phase == std::end(phases) ? phases[0] : *phase;
}

bool isOpen(const WarStatus& war) {
  return war.state() == State::NOT_SIGNED || war.state() == State::FINISHED;
}

struct EnrolmentView : View {
  Ui<InfoBar> infoBar{this, "infoBar"};
  Ui<Text> period{this, "period"}, hint{this, "hint"}, level{this, "level"}, condition{this, "condition"};
  Ui<TerminalLabel> signedUpText{this, "(your association is signed up at this level)"};
  Ui<Stepper> levelChoice{this, "levelChoice"};
  Ui<VmButton> btnSign{this, "btnSign"}, btnDesc{this, "btnDesc"}, btnHistory{this, "btnHistory"},
      btnSchedule{this, "btnSchedule"}, btnMyData{this, "btnMyData"};
  Ui<Text> signText{btnSign, "label"};
  Ui<PostsView> posts{this, "posts"};

  void initView(const WarStatus& war) {
    period->set(trans("guildwar_period", war.period()));
    signText->set(trans(phaseOf(war).buttonKey));
    showHint(war, std::round(war.record["remainTime"].num()));
    const bool isScheduled = war.record["isFirst"].isTruthy() || war.state() == State::PREPARE;
    btnHistory->show(!isScheduled);
    btnSchedule->show(isScheduled);
  }

  void showHint(const WarStatus& war, double secondsLeft) {
    const Duration timeLeft = toDuration(secondsLeft);
    const bool isForLeadersOnly = isOpen(war) && !guild::ownGuild().isLeaderOrViceLeader();
    hint->set(trans(isForLeadersOnly ? "guildwar_enrollTip2" : phaseOf(war).hintKey, timeLeft.day,
                    timeLeft.hour, formatTimeWithDays(secondsLeft)));
  }

  void showLevel(const WarStatus& war) {
    const int shownLevel = levelChoice->number();
    const Value signUp = war.record["signInfo"];
    const bool isSignedUp = !isOpen(war) && signUp["level"] == shownLevel;
    level->set(trans("guildwar_level", shownLevel));
    level->color = isSignedUp ? signedUpColor : plainColor;
    signedUpText->show(isSignedUp);
    condition->show(shownLevel > signUp["openMaxLevel"].num());
    condition->set(trans("guildwar_levelRank", shownLevel - 1,
                         war.record["guard"]["first"][std::to_string(shownLevel - 1)].num(),
                         std::max(0, shownLevel - 3)));  // the English text doesn't use the last number
  }
};

struct EnrolmentCtrl : CtrlOf<EnrolmentView> {
  TaskHandle countdown;

  WarStatus war() const { return Enrolment.read(args); }

  void init() override {
    view->levelChoice->setRange(1, warLevelCount);
    view->levelChoice->onChange = [this](int) { view->showLevel(war()); };
    view->btnSign->onClickIf([this] { return isOpen(war()); },
                             [this] { run(signUp(view->levelChoice->number())); });
    view->btnDesc->onClick([this] { go(Rules, war()); });
    const auto onClickAfterFirstWar = [this](VmButton& button, auto action) {
      button.onClick([this, action] {
        if (war().record["isFirst"].isTruthy())
          showToast("guildwar_noData");
        else
          action();
      });
    };
    for (VmButton* button : {&*view->btnHistory, &*view->btnSchedule})
      onClickAfterFirstWar(*button, [this] { run(openRankingAndSchedule(war())); });
    onClickAfterFirstWar(*view->btnMyData, [] { go(RecentWars); });
    view->posts->onSelect = [](int post) { go(Deployment, post); };
  }
  void refresh() override {
    view->levelChoice->set(savedStateOr(war().record["signInfo"]["openMaxLevel"]).toint());
    view->initView(war());
    view->showLevel(war());
    view->posts->initView(war().record["guard"]["guards"], false);
  }
  void onEnterScene() override {
    whileShown.on(GuardsDeployed, [this](const Value& guards) {
      war().record.ensureRecordAt("guard").set("guards", guards);
      view->posts->initView(guards, false);
    });
    whileShown.run(showResult({war().record["settlementInfo"]}));
    startCountdown();
  }

  Value stateToSave() override { return view->levelChoice->number(); }

  void onNewDay() override {
    if (war().record.isRecord()) go(GuildWar);
  }

  // Keeps the end time, so that reopening the screen doesn't restart the countdown.
  void startCountdown() {
    const Value record = war().record;
    if (!record.isRecord()) return;
    if (!record.has("ends")) record.set("ends", refreshTimeAfter(record["remainTime"]));
    countdown.stop();
    countdown = whileShown.run(
        openNextPhaseAt(record["ends"], [this](double secondsLeft) { view->showHint(war(), secondsLeft); }));
  }

  Task<> signUp(int level) {
    if (!co_await askToConfirm("guildwar_EnrollTitle", trans("guildwar_EnrollContent", level))) co_return;
    const Reply reply = co_await guildWarSign(level);
    if (!reply.success) co_return;
    war().record.set("state", State::SIGNED);
    war().record.set("remainTime", reply.val["remainTime"]);
    war().record["signInfo"].set("level", level);
    war().record.take("ends");
    view->initView(war());
    view->showLevel(war());
    startCountdown();
  }

  // A record with one round isn't the result of a whole war.
  Task<> showResult(WarRecord last) {
    if (last.rounds().size() < 2 || !last.markAsShown()) co_return;
    co_await seconds(resultDelay);
    go(WarResult, last);
  }
};
SCREEN(Enrolment, EnrolmentCtrl,
       "Assets/MorvaneRes/Game/UI/Scene/Guild/Prefab/GuildWar/GuildWarEnroll.prefab");

LABELS({"btnDesc", "rules"}, {"levelChoice", "war level for the sign-up"}, {"btnMyData", "past wars"},
       {"GuildWarEnrollCtrl", "association war"}, {"GuildWarEnroll/btnHistory", "last war's ranking"},
       {"GuildWarEnroll/btnSign", "sign up"}, {"GuildWarEnroll/label", hiddenLabel},
       {"GuildWarEnroll/posts", "your posts (the President and Vice Presidents select the guards)"},
       {"btnSchedule", "all matches"});

ROLES({"GuildWarEnroll/btnSign", mainActionRole});

}  // namespace
}  // namespace club::guildWar
