// The ladder. A win against a higher-ranked manager swaps the two ranks. Each rank earns honour, the currency
// of the ladder's shop.
#include "features/ladder/Ladder.h"

#include <algorithm>

#include "core/Format.h"
#include "core/GameRules.h"
#include "core/Prices.h"
#include "core/Tables.h"
#include "game/Screens.h"
#include "game/account/PlayerInfoModel.h"
#include "game/account/Records.h"
#include "game/bars/InfoBar.h"
#include "game/bars/MenuBar.h"
#include "game/guide/GuideModel.h"
#include "game/items/ShowReward.h"
#include "game/match/PlayMatch.h"
#include "game/pay/Currency.h"
#include "game/pay/Purchase.h"
#include "game/requests/Ladder.h"
#include "host/Labels.h"
#include "libs/Order.h"
#include "tessel/Popups.h"
#include "tessel/RequestListeners.h"
#include "tessel/control/Timer.h"
#include "tessel/dialog/DialogView.h"
#include "tessel/dialog/RulesDialog.h"

namespace club::ladder {
namespace {

// `lp` is the new balance, not the gain.
void takeHonour(const Value& holder) {
  if (const auto honour = holder["lp"].number()) setBalance("lp", *honour);
}

LISTEN_TO_REQUESTS([](RequestListeners& on) {
  on.reply[req::ladderInfo.path].push_back([](const Reply& reply) { takeHonour(reply.val); });
  on.reply[req::ladderReward.path].push_back([](const Reply& reply) { takeHonour(reply.val["contents"]); });
});

// ---- Income of a rank ----

std::vector<Value> brackets() {
  std::vector<Value> all = toList(tables()["LadderDailyReward"]).elements();
  std::ranges::sort(all, {}, by("rankHigh"));
  return all;
}

double rewardOfDay(const Value& row) { return row["reward"].num() * rewardPayoutsPerDay; }

struct Earning {
  double honour = 0;  // honour per day
  int toClimb = 0;
};
Earning earningAt(int rank) {
  int best = 1;
  for (const Value& row : brackets()) {
    if (rank <= row["rankLow"].toint()) return {rewardOfDay(row), rank - best + 1};
    best = row["rankLow"].toint() + 1;
  }
  return {0, rank - best + 1};
}

struct DailyRewardRow : View {
  Ui<RankRangeMark> bracket{this, "bracket"};
  Ui<Text> honour{this, "honour"};

  void initView(const Value& row) {
    bracket->initView(row);
    honour->set("x" + Value(rewardOfDay(row)).text());
  }
};

struct DailyRewardsView : DialogView {
  Ui<BackButton> btnClose{this, "btnClose"};
  Ui<ListView<DailyRewardRow>> rewards{this, "rewards", Cells{.view = {700, 480}, .cell = {700, 60}}};
};

struct DailyRewardsCtrl : CtrlOf<DailyRewardsView> {
  void refresh() override { view->rewards->refresh(brackets()); }
};
SCREEN(DailyRewards, DailyRewardsCtrl,
       "Assets/MorvaneRes/Game/UI/Scene/Ladder/LadderDailyRewardDetailBoard.prefab");

// ---- A match ----

// Start this task with `launch`, because the match replaces the screen.
Task<> play(Value ladder, Value rival) {
  const Reply begun = co_await req::ladderStart(rival);
  if (!begun.success) co_return;
  // Counts the match now, in case the ladder can't be reloaded afterwards. Otherwise, the next match could
  // cost diamonds without a confirmation.
  ladder.set("matchCount", std::max(0.0, ladder["matchCount"].num() - 1));
  // Keeps the match data alive until the result has been shown
  const auto match = match::MatchInfoModel::getInstance();
  const Value settled = (co_await match::playMatch(begun.val["match"]))["settlement"];
  if (guideIsOnGoing("main")) co_return;
  grantAndShowDrops(settled);
  const bool stays = settled.has("rankchg") && !settled["rankchg"].isTrue();
  if (match->getMatchResult() != 1 || !stays) co_return;
  const Reply now = co_await req::ladderInfo();
  if (now.success && now.val["rank"].num() != 1) showAlertPop("tips", "ladder_rankNoChange");
}

// ---- The screen ----

struct RivalBar : View {
  Ui<Text> rank{this, "rank"};
  Ui<ClubLine> club{this, "club"};
  Ui<VmButton> btnChallenge{this, "btnChallenge"};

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
  Ui<Node> shine[3]{{this, "shine1"}, {this, "shine2"}, {this, "shine3"}};

  Ui<VmButton> btnRanks{this, "btnRanks"}, btnSeasonReward{this, "btnSeasonReward"}, btnShop{this, "btnShop"},
      btnRecords{this, "btnRecords"};
  Ui<RedDot> newRecords{btnRecords, "newRecords", Counters{"ladderRecord"}};

  Ui<Text> matchesLeft{this, "matchesLeft"}, rest{this, "rest"};
  Ui<Node> rivals{this, "rivals"};
  Ui<VmButton> btnChangeRivals{this, "btnChangeRivals"};

  LadderView() { playShine(false); }
  void initView(const Value& ladder) {
    const int index = ladder["rank"].toint();
    const Earning earning = earningAt(index);
    rank->set(index);
    dailyReward->set(earning.honour);
    hint->set(index == 1 ? trans("ladder_rewardHintInfoForFirstRank")
                         : trans("ladder_rewardHintInfo", earning.toClimb));
    matchesLeft->set(trans("ladder_remainChallengeTimesValue", ladder["matchCount"]));
    showHonour(ladder);
  }
  void showHonour(const Value& ladder) {
    honourWaiting->set(ladder["rewardPoint"].num());
    honour->set(balanceOf("lp"));
  }
  void playShine(bool on) {  // restarts a running animation
    for (Node* each : {&*shine[0], &*shine[1], &*shine[2]}) {
      each->hide();
      each->show(on);
    }
  }
};

struct LadderCtrl : CtrlOf<LadderView> {
  Value ladder = Value::record();
  TaskHandle resting;

  Task<> aheadRequest() override {
    ladder = (co_await req::ladderInfo()).val;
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
    resting = whileShown.run(countDown(ladder["restUntil"], [this](double left) {
      view->rest->show(left > 0);
      view->rest->set(trans("ladder_coolTime", formatTimeClock(left, 60)));
    }));
  }

  // Asks the server even if the screen shows no honour to collect, because the screen may be outdated.
  Task<> receive() {
    const double before = balanceOf("lp");
    const Reply claimed = co_await req::ladderReward();
    if (!claimed.success) co_return;
    ladder.set("rewardPoint", claimed.val["rewardPoint"]);
    view->showHonour(ladder);
    view->playShine(true);
    if (balanceOf("lp") == before) showToast("ladder_noHonourYet");
  }

  Task<> changeRivals() {
    const Reply others = co_await req::ladderUpdateRival();
    if (!others.success) co_return;
    ladder.set("rivals", others.val["rivals"]);
    showRivals();
  }

  Task<> challenge(Value rival) {
    if (ladder["matchCount"].num() <= 0 &&
        !co_await confirmed("ladder_buyChallengeTimesTitle",
                            trans("ladder_buyChallengeTimesContent", Prices::extraLadderMatchPrice)))
      co_return;
    if (secondsUntil(ladder["restUntil"]) > 0 && !co_await skipsRest()) co_return;
    launch(play(ladder, rival));
  }
  Task<bool> skipsRest() {
    if (!co_await confirmed("ladder_buyCdTitle", trans("ladder_buyCdContent", Prices::ladderBreakSkipPrice)))
      co_return false;
    // The break ended while the confirmation was open
    if (secondsUntil(ladder["restUntil"]) <= 0) co_return true;
    const Reply bought = co_await buy(req::ladderBuyCd());
    if (!bought.success) co_return false;
    ladder.set("restUntil", endTimeAfter(bought.val["cd"]));
    showRest();
    co_return true;
  }
};
SCREEN(Ladder, LadderCtrl, "Assets/MorvaneRes/Game/UI/Scene/Ladder/LadderCanvas.prefab");

ICON_LABELS({"LadderCanvas/shine", ""});

LABELS({"LadderCanvas/honour", "Arena Honour"}, {"LadderDailyRewardDetailBoard", "daily rewards"},
       {"LadderCanvas/btnReceive", "collect honour"}, {"LadderCanvas/dailyReward", "daily reward # honour"},
       {"btnChangeRivals", "refresh opponents"}, {"btnRecords", "recent matches"}, {"rivals", "opponents"});

ROLES({"rivals/btnChallenge", mainActionRole});

}  // namespace
}  // namespace club::ladder
