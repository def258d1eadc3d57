// The final duel: the club's three teams, its rank and points, and new challenges
#include "core/Format.h"
#include "core/Lang.h"
#include "features/peak/PeakBar.h"
#include "features/peak/Series.h"
#include "features/peak/TeamCards.h"
#include "game/Screens.h"
#include "game/account/PlayerInfoModel.h"
#include "game/pay/Cost.h"
#include "game/pay/Purchase.h"
#include "game/pay/RequireBalance.h"
#include "game/redDot/RedDot.h"
#include "host/Labels.h"
#include "rules/GameRules.h"
#include "rules/Prices.h"
#include "tessel/BaseCtrl.h"
#include "tessel/Popups.h"
#include "tessel/control/Timer.h"

namespace club::peak {
namespace {

constexpr int unranked = -1;

struct PeakView : View {
  Ui<PeakBar> infoBar{this, "infoBar"};
  Ui<TeamCards> teamCards{this, "formationView"};
  // `toggleBtn` changes the order of the teams, and `lockBtn` hides them from other managers.
  Ui<VmButton> toggleBtn{this, "toggleBtn"}, lockBtn{this, "lockBtn"};
  Ui<Text> toggleText{toggleBtn, "toggleText"}, lockText{lockBtn, "lockText"};

  Ui<Text> season{this, "season"}, seasonLeft{this, "seasonLeft"}, rank{this, "rank"};
  Ui<Node> scoreArea{this, "scoreArea"}, hiddenScore{this, "hiddenScore"};
  Ui<Text> score{scoreArea, "score"}, nextStep{this, "nextStep"}, peakPoint{this, "peakPoint"},
      exchangeTimes{this, "exchangeTimes"};

  Ui<Text> missingFootballers{this, "missingFootballers"};

  Ui<VmButton> receiveBtn{this, "receiveBtn"}, fireBtn{this, "fireBtn"};
  Ui<Text> rewardPoint{receiveBtn, "rewardPoint"}, payLeft{this, "payLeft"};
  Ui<Text> fireText{fireBtn, "fireText"}, breakLeft{this, "breakLeft"}, challenges{this, "challenges"};

  Ui<VmButton> historyBtn{this, "historyBtn"}, storeBtn{this, "storeBtn"}, everyTaskBtn{this, "everyTaskBtn"},
      rankBtn{this, "rankBtn"}, ruleBtn{this, "ruleBtn"};
  Ui<RedDot> historyRedPoint{historyBtn, "historyRedPoint", AnyWaiting{"peakRecord"}},
      taskRedPoint{everyTaskBtn, "taskRedPoint", AnyWaiting{"peakDailyTask"}};

  bool hasOpenSeries = false;

  void initView(const Peak& peak) {
    const Value& data = peak.data;
    const Value rewardRow = peak.reachedRewardRow();
    season->set(trans("peak_season", data["seasonTag"]));
    rank->set(data["rank"].num() == unranked ? Value("--") : data["rank"]);
    scoreArea->show(!data["hideScore"].isTruthy());
    hiddenScore->show(data["hideScore"].isTruthy());
    score->set(data["peakDailyCount"].num());
    nextStep->set(peak.hasReachedTopReward() ? trans("ladder_rewardHintInfoForFirstRank")
                                             : trans("peak_reward_tip", data["nextScoreStageDistance"]));
    peakPoint->setCount(rewardRow["peakPoint"].num());
    exchangeTimes->setCount(rewardRow["exchangeTimes"].num());
    rewardPoint->setCount(data["peakRewardPoint"].num());
    challenges->set(trans("peak_remain_time", data["peakChallengeTimes"], data["maxChallengeTimes"]));
    missingFootballers->set(missingFootballersHint());
    hasOpenSeries = peak.unfinishedSeries().isRecord();
  }
  void showTeams(const Peak& peak) {
    teamCards->initView(peak.ownTeams());
    showEditing(Editing::Nothing);
  }
  void showEditing(Editing editing) {
    teamCards->showEditButtons(editing);
    toggleText->set(trans(editing == Editing::Order ? "complete" : "switch"));
    lockText->set(trans(editing == Editing::Hiding ? "complete" : "peak_lock_formation"));
  }

  // ---- Every second ----

  void showPay(double secondsLeft) {
    receiveBtn->acceptTouches(secondsLeft <= 0);
    payLeft->set(secondsLeft > 0 ? trans("peak_reward_tip_1", formatTimeWithDays(secondsLeft)) : "");
  }
  void showBreak(double secondsLeft) {
    breakLeft->show(secondsLeft > 0);
    breakLeft->set(trans("peak_can_challenge", formatTimeWithDays(secondsLeft)));
    fireText->set(trans(hasOpenSeries ? "peak_continue" : secondsLeft > 0 ? "reset" : "peak_fire"));
  }
};

struct PeakCtrl : CtrlOf<PeakView> {
  Peak peak;
  Editing editing = Editing::Nothing;
  TaskHandle seasonClock, payClock, breakClock;

  Task<> requestData() override { co_await load(); }
  Task<bool> load() {
    const bool hasLoaded = (co_await peakInfo()).success;
    if (hasLoaded) co_await createFirstTeamIfNone();
    co_return hasLoaded;
  }

  void init() override {
    view->toggleBtn->onClick([this] { toggleEditing(Editing::Order); });
    view->lockBtn->onClick([this] { toggleEditing(Editing::Hiding); });
    view->receiveBtn->onClick([this] { run(receive()); });
    view->fireBtn->onClick([this] { run(challenge()); });
    view->historyBtn->onClick([this] { run(openHistory()); });
    view->storeBtn->onClick([] { go(Store); });
    view->everyTaskBtn->onClick([] { go(Tasks); });
    view->rankBtn->onClick([this] { go(Ranks, peak.data["prePeakDailyCount"].toint()); });
    view->ruleBtn->onClick([] { go(Rules); });
  }
  void refresh() override { show(); }
  void onEnterScene() override {
    whileShown.on(PeakChanged, [this] { run(reload()); });
  }

  Task<> reload() {
    if (co_await load()) show();
  }
  void show() {
    peak = {};  // contains the stored reply
    view->initView(peak);
    if (editing == Editing::Nothing) view->showTeams(peak);  // keeps changes until the player has saved them
    seasonClock = whileShown.run(followSeason());
    breakClock = whileShown.run(
        countDown(peak.data["playsAgainAt"], [this](double secondsLeft) { view->showBreak(secondsLeft); }));
    clearPay();
    // An unranked player earns nothing, but he may have points from the last season.
    if (peak.data["rank"].num() != unranked || peak.data["peakRewardPoint"].num() > 0)
      payClock = whileShown.run(followPay());
  }
  Task<> followPay() {
    const bool hasPoints = secondsUntil(peak.data["paysAt"]) <= 0;
    co_await countDown(peak.data["paysAt"], [this](double secondsLeft) { view->showPay(secondsLeft); });
    // The player earns more every hour, even before he collects his points.
    if (hasPoints) co_await seconds(secondsPerHour, Clock::Real);
    whileShown.run(reload());
  }

  void clearPay() {
    payClock.stop();
    view->receiveBtn->acceptTouches(false);
    view->payLeft->set("");
  }

  Task<> followSeason() {
    co_await countDown(peak.data["seasonEndsAt"], [this](double secondsLeft) {
      view->seasonLeft->set(trans("peak_end_time", formatTimeWithDays(secondsLeft)));
    });
    scenes().back({}, {.closesDialogInstead = false});
  }

  // ---- The teams ----

  void askToFinishEditing() {
    showToast(editing == Editing::Order ? "peak_warn_finish_change" : "peak_warn_finsih_lock");
  }
  void toggleEditing(Editing mode) {
    if (editing != Editing::Nothing && editing != mode) return askToFinishEditing();
    const bool isStarting = editing == Editing::Nothing;
    setEditing(isStarting ? mode : Editing::Nothing);
    if (!isStarting) run(mode == Editing::Order ? saveOrder() : saveHiding());
  }
  void setEditing(Editing mode) {
    editing = mode;
    view->showEditing(editing);
  }
  Task<> saveOrder() {
    const auto [first, second, third] = view->teamCards->teamOrder();
    if (!(co_await peakSwapTeam(first, second, third)).success) co_return setEditing(Editing::Order);
    showToast("peak_change_tip");
    co_await reload();
  }
  Task<> saveHiding() {
    const auto [first, second, third] = view->teamCards->teamVisibility();
    if (!(co_await peakHideTeam(first, second, third)).success) co_return setEditing(Editing::Hiding);
    showToast(first + second + third < teamCount ? "peak_hide_warn" : "peak_hide_warn_1");
    co_await reload();
  }

  // ---- Points and challenges ----

  Task<> receive() {
    const Reply reply = co_await peakReceivePeakPoint();
    if (!reply.success) co_return;
    if (const auto points = reply.val["currPeakPoint"].optionalNumber()) setBalanceFromServer("pp", *points);
    view->infoBar->received->play("Receive");
    clearPay();
    co_await reload();
  }

  Task<> challenge() {
    if (editing != Editing::Nothing)
      co_return askToFinishEditing();  // the server doesn't know the changes yet
    if (peak.data["isOutdated"].isTruthy()) co_return co_await reload();
    if (const Series open{peak.unfinishedSeries()}; open.record.isRecord()) {
      if ((co_await peakCanSweepChallenge()).success) go(SeriesBoard, open);
      co_return;
    }
    if (secondsUntil(peak.data["playsAgainAt"]) > 0) co_return co_await endBreak();
    if (peak.data["peakChallengeTimes"].num() <= 0) co_return co_await buyChallenge();
    if (!(co_await peakCanSweepChallenge()).success) co_return;
    if (!hasOpponents() && !(co_await peakNewOpponent()).success) co_return;
    if (!hasOpponents()) {
      showToast("peak_no_data");
      co_return;
    }
    go(Opponents);
    if (const int ready = Peak().ownTeams().readyTeamCount(); ready < teamCount)
      showToast(trans("peak_teams_missing", ready));
  }

  Task<> endBreak() {
    const auto price = [this] { return Prices::duelBreakSkipPrice(secondsUntil(peak.data["playsAgainAt"])); };
    const bool hasChallenges = peak.data["peakChallengeTimes"].num() > 0;
    const char* const question = hasChallenges ? "peak_reset_tip" : "peak_reset_without_challenges";
    if (!co_await askToConfirm("peak_reset_cd", trans(question, price()))) co_return;
    if (price() == 0) co_return;  // the break ended during the question
    if (!co_await requireBalance(price())) co_return;
    if (!(co_await buy(peakResetPlayCd())).success) co_return;
    peak.data.set("playsAgainAt", {});
    breakClock.stop();
    view->showBreak(0);
  }
  Task<> buyChallenge() {
    const Value price = peak.data["buyChallengeCountCost"].num(), count = peak.data["buyChallengeCount"];
    const std::string question = count.num() > 0 ? trans("peak_buy_challenges", count, price)
                                                 : trans("peak_buy_challenge_time", price);
    if (!co_await askToConfirm("league_buyChallengeTimes", question)) co_return;
    if (!co_await requireBalance(price)) co_return;
    if (!(co_await buy(peakBuyChallengeTimes())).success) co_return;
    peak.data.set("isOutdated", true);  // the next touch reloads the data if `reload` fails
    co_await reload();
  }

  Task<> openHistory() {
    const Reply history = co_await peakRecordList();
    if (!history.success) co_return;
    if (history.val["record"].size() > 0)
      go(History, history.val);
    else
      showToast("peak_no_data");
  }
};
SCREEN(PeakSeries, PeakCtrl, "Assets/MorvaneRes/Game/UI/Scene/Peak/Peak.prefab");

LABELS({"Peak/rank", "rank #"}, {"Peak/peakPoint", "peak points earned today #"},
       {"exchangeTimes", "exchanges earned today #"}, {"Peak/rankBtn", "standings"},
       {"everyTaskBtn", "daily tasks"}, {"fireBtn", ""}, {"formationView", "teams"}, {"lockBtn", ""},
       {"PeakMainCtrl", "final duel"}, {"toggleBtn", ""}, {"rewardPoint", "# peak points"},
       {"scoreArea/score", "score today"});

ROLES({"Peak/fireBtn", mainActionRole}, {"Peak/challenges", mainActionDetailRole},
      {"Peak/breakLeft", mainActionDetailRole});

ICON_LABELS({"hiddenScore", "(score hidden)"});

}  // namespace
}  // namespace club::peak
