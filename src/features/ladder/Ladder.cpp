// The ladder, on which the player climbs by beating higher-ranked opponents
#include "features/ladder/Ladder.h"

#include <algorithm>

#include "core/Format.h"
#include "core/Tables.h"
#include "game/Screens.h"
#include "game/account/PlayerInfoModel.h"
#include "game/account/Records.h"
#include "game/bars/InfoBar.h"
#include "game/bars/MenuBar.h"
#include "game/guide/GuideModel.h"
#include "game/items/ShowReward.h"
#include "game/match/PlayMatch.h"
#include "game/pay/AttemptButton.h"
#include "game/pay/Currency.h"
#include "game/pay/Purchase.h"
#include "host/Labels.h"
#include "libs/Durations.h"
#include "libs/Order.h"
#include "rules/GameRules.h"
#include "rules/Prices.h"
#include "tessel/Popups.h"
#include "tessel/ReplyListeners.h"
#include "tessel/control/Timer.h"
#include "tessel/dialog/DialogView.h"
#include "tessel/dialog/RulesDialog.h"

namespace club::ladder {
namespace {

// `lp` is the new balance, not the gain.
void updateHonour(const Value& record) {
  if (const auto honour = record["lp"].optionalNumber()) setBalance("lp", *honour);
}

LISTEN_TO_REPLIES([](ReplyListeners& on) {
  on.reply[ladderInfo.path].push_back([](const Reply& reply) { updateHonour(reply.val); });
  on.reply[ladderReward.path].push_back([](const Reply& reply) { updateHonour(reply.val["contents"]); });
});

// ---- Income of a rank ----

std::vector<Value> brackets() {
  std::vector<Value> all = toList(tables()["LadderDailyReward"]).elements();
  std::ranges::sort(all, {}, numericField("rankHigh"));
  return all;
}

double rewardPerDay(const Value& row) { return row["reward"].num() * rewardPayoutsPerDay; }

struct Income {
  double honour = 0;     // per day
  int ranksToClimb = 0;  // until the reward rises
};
Income incomeAt(int rank) {
  int highestRank = 1;
  for (const Value& row : brackets()) {
    if (rank <= row["rankLow"].toint()) return {rewardPerDay(row), rank - highestRank + 1};
    highestRank = row["rankLow"].toint() + 1;
  }
  return {0, rank - highestRank + 1};
}

struct DailyRewardRow : View {
  Ui<RankRangeMark> bracket{this, "bracket"};
  Ui<Text> honour{this, "honour"};

  void initView(const Value& row) {
    bracket->initView(row);
    honour->setCount(rewardPerDay(row));
  }
};

struct DailyRewardsView : DialogView {
  Ui<BackButton> btnClose{this, "btnClose"};
  Ui<ListView<DailyRewardRow>> rewards{this, "rewards", ListLayout{.view = {700, 480}, .cell = {700, 60}}};
};

struct DailyRewardsCtrl : CtrlOf<DailyRewardsView> {
  void refresh() override { view->rewards->refresh(brackets()); }
};
SCREEN(DailyRewards, DailyRewardsCtrl,
       "Assets/MorvaneRes/Game/UI/Scene/Ladder/LadderDailyRewardDetailBoard.prefab");

// ---- A match ----

// Start this task with `launch`, because the match replaces the screen.
Task<> play(Value ladder, Value rivalPid) {
  const Reply reply = co_await ladderStart(rivalPid);
  if (!reply.success) co_return;
  // The next match must show its price even if `ladderInfo` fails
  ladder.set("matchCount", std::max(0.0, ladder["matchCount"].num() - 1));
  const Value result = co_await match::playMatch(reply.val["match"]), settlement = result["settlement"];
  if (isGuideInProgress("main")) co_return;
  grantAndShowEventDrops(settlement);
  const bool keepsRank = settlement.has("rankchg") && !settlement["rankchg"].isTruthy();
  if (result["outcome"] != 1 || !keepsRank) co_return;
  const Reply newLadder = co_await ladderInfo();
  if (newLadder.success && newLadder.val["rank"].num() != 1) showAlertPop("tips", "ladder_rankNoChange");
}

// ---- The screen ----

struct RivalBar : View {
  Ui<Text> rank{this, "rank"};
  Ui<ClubRow> club{this, "club"};
  Ui<AttemptButton> btnChallenge{this, "btnChallenge"};

  void initView(const Value& rival) {
    rank->set(rival["rank"]);
    club->initView(rival);
  }
};

constexpr const char* rules = "Assets/MorvaneRes/Game/UI/Scene/Ladder/LadderRuleBoard.prefab";
REGISTER_VIEW(RulesDialog, "", rules);

struct LadderView : View {
  Ui<InfoBar> infoBar{this, "infoBar"};
  Ui<MenuBar> menuBar{this, "menuBar"};
  Ui<VmButton> btnHelp{this, "btnHelp"}, btnSetHome{this, "btnSetHome"};
  Ui<Text> rank{this, "rank"}, dailyReward{this, "dailyReward"}, hint{this, "hint"};
  Ui<VmButton> btnDailyRewards{this, "btnDailyRewards"};
  Ui<Text> honourWaiting{this, "honourWaiting"}, honour{this, "honour"};
  Ui<VmButton> btnReceive{this, "btnReceive"};
  Parts<Node> shine = addParts<Node>(*this, "shine", 3);

  Ui<VmButton> btnRanks{this, "btnRanks"}, btnSeasonReward{this, "btnSeasonReward"}, btnShop{this, "btnShop"},
      btnRecords{this, "btnRecords"};
  Ui<RedDot> newRecords{btnRecords, "newRecords", AnyWaiting{"ladderRecord"}};

  Ui<Text> matchesLeft{this, "matchesLeft"}, rest{this, "rest"};
  Ui<Node> rivals{this, "rivals"};
  Ui<VmButton> btnChangeRivals{this, "btnChangeRivals"};

  LadderView() { playShine(false); }
  void initView(const Value& ladder) {
    const int ownRank = ladder["rank"].toint();
    const Income income = incomeAt(ownRank);
    rank->set(ownRank);
    dailyReward->set(income.honour);
    hint->set(ownRank == 1 ? trans("ladder_rewardHintInfoForFirstRank")
                           : trans("ladder_rewardHintInfo", income.ranksToClimb));
    matchesLeft->set(trans("ladder_remainChallengeTimesValue", ladder["matchCount"]));
    showHonour(ladder);
  }
  void showHonour(const Value& ladder) {
    honourWaiting->set(ladder["rewardPoint"].num());
    honour->set(balanceOf("lp"));
  }
  void playShine(bool on) {  // restarts a running animation
    for (const auto& each : shine) {
      each->hide();
      each->show(on);
    }
  }
};

struct LadderCtrl : CtrlOf<LadderView> {
  Value ladder = Value::record();
  TaskHandle restCountdown;

  Task<> requestData() override {
    ladder = (co_await ladderInfo()).val;
    ladder.set("restUntil", endTimeAfter(ladder["cd"]));
  }

  void init() override {
    view->btnHelp->onClick([] { showRules(rules, trans("ladder_rules")); });
    view->btnSetHome->onClick([] { go(MatchSettings, "Ladder"); });
    view->btnDailyRewards->onClick([] { go(DailyRewards); });
    view->btnRanks->onClick([] { go(Ranks); });
    view->btnSeasonReward->onClick([] { go(SeasonReward); });
    view->btnShop->onClick([] { go(HonourShop); });
    view->btnRecords->onClick([] { go(MatchRecords); });
    view->btnReceive->onClick([this] { run(receive()); });
    view->btnChangeRivals->onClick([this] { run(changeRivals()); });
  }
  void refresh() override {
    view->menuBar->enter(getLoadType());
    view->initView(ladder);
    showRivals();
  }
  void onEnterScene() override {
    showRest();
    whileShown.on(PlayerInfo, [this] { view->showHonour(ladder); });
  }
  void onExitScene() override { view->playShine(false); }

  void showRivals() {
    std::vector<Value> rivals = rank::rankedRows(ladder["rivals"]);
    std::ranges::reverse(rivals);
    refill<RivalBar>(*view->rivals, rivals, [this](RivalBar& bar, const Value& rival) {
      bar.initView(rival);
      bar.btnChallenge->onClick([this, pid = rival["pid"]] { run(challenge(pid)); });
    });
  }
  void showRest() {
    restCountdown = whileShown.run(countDown(ladder["restUntil"], [this](double secondsLeft) {
      view->rest->show(secondsLeft > 0);
      view->rest->set(trans("ladder_coolTime", formatTimeClock(secondsLeft, secondsPerMinute)));
    }));
  }

  Task<> receive() {
    const double oldHonour = balanceOf("lp");
    const Reply reply = co_await ladderReward();
    if (!reply.success) co_return;
    ladder.set("rewardPoint", reply.val["rewardPoint"]);
    view->showHonour(ladder);
    view->playShine(true);
    if (balanceOf("lp") == oldHonour) showToast("ladder_noHonourYet");
  }

  Task<> changeRivals() {
    const Reply reply = co_await ladderUpdateRival();
    if (!reply.success) co_return;
    ladder.set("rivals", reply.val["rivals"]);
    showRivals();
  }

  Task<> challenge(Value rivalPid) {
    if (ladder["matchCount"].num() <= 0 &&
        !co_await askToConfirm("ladder_buyChallengeTimesTitle",
                               trans("ladder_buyChallengeTimesContent", Prices::extraLadderMatchPrice)))
      co_return;
    if (secondsUntil(ladder["restUntil"]) > 0 && !co_await skipRest()) co_return;
    launch(play(ladder, rivalPid));
  }
  Task<bool> skipRest() {
    if (!co_await askToConfirm("ladder_buyCdTitle",
                               trans("ladder_buyCdContent", Prices::ladderBreakSkipPrice)))
      co_return false;
    if (secondsUntil(ladder["restUntil"]) <= 0) co_return true;
    const Reply reply = co_await buy(ladderBuyCd());
    if (!reply.success) co_return false;
    ladder.set("restUntil", endTimeAfter(reply.val["cd"]));
    showRest();
    co_return true;
  }
};
SCREEN(Ladder, LadderCtrl, "Assets/MorvaneRes/Game/UI/Scene/Ladder/LadderCanvas.prefab");

ICON_LABELS({"LadderCanvas/shine", ""});

LABELS({"LadderCanvas/honour", "Arena Honour"}, {"LadderDailyRewardDetailBoard", "daily rewards"},
       {"LadderCanvas/btnReceive", "collect honour"}, {"LadderCanvas/dailyReward", "daily reward # honour"},
       {"btnChangeRivals", "refresh opponents"}, {"btnRecords", "recent matches"}, {"rivals", "opponents"},
       {"LadderCanvas/btnSetHome", "pitch and weather"}, {"LadderCanvas/btnShop", "store"});

ROLES({"rivals/btnChallenge", mainActionRole});

}  // namespace
}  // namespace club::ladder
