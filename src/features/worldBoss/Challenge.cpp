// The dialog in which the player challenges a boss club
#include "core/Lang.h"
#include "core/Tables.h"
#include "features/worldBoss/WorldBoss.h"
#include "game/account/PlayerInfoModel.h"
#include "game/account/Stock.h"
#include "game/club/CrestView.h"
#include "game/items/RewardRow.h"
#include "game/items/ShowReward.h"
#include "game/match/PlayMatch.h"
#include "game/match/Score.h"
#include "game/pay/AttemptButton.h"
#include "game/pay/Cost.h"
#include "game/pay/MatchCostView.h"
#include "game/pay/RequireBalance.h"
#include "host/Labels.h"
#include "rules/TableConstants.h"
#include "tessel/BaseCtrl.h"
#include "tessel/Popups.h"
#include "tessel/control/refill.h"
#include "tessel/dialog/DialogView.h"

namespace club::worldBoss {
namespace {

const MatchCost sweepCost{.tickets = 1, .title = "tips"};

Value clubOf(const Value& boss) { return tables()["TeamTotal"][boss["opponentName"]]; }

// The reply doesn't contain the new number of tickets.
COSTS({activityWorldBossSweep.path, [](const Reply&) -> Value {
         const Value ticket = CommonConstants::SweepItemId;
         return {{"id", ticket}, {"num", ItemsMapModel.getNum(ticket) - 1}};
       }});

// ---- Matches ----

Task<> play(Value boss, EventStatus status) {
  const Reply reply = co_await activityWorldBossMatch(boss["opponentId"]);
  if (!reply.success) co_return;
  // The next match must show its price even if the page can't reload.
  status.record.add("matchTimes", -1);
  showReward((co_await match::playMatch(reply.val))["settlement"]["gift"]);
}

Task<> sweep(Value boss, EventStatus status) {
  const Reply reply = co_await activityWorldBossSweep(boss["opponentId"]);
  if (!reply.success) co_return;
  status.record.set("matchTimes", reply.val["matchTimes"]);
  go(SweepResult, boss, reply.val);
  showReward(reply.val["gift"]);
  sendSafely(WorldBossChanged);
}

// ---- The club ----

struct Prize : View {
  void initView(const Value& diamonds, const char* receiver) {
    if (diamonds.num() <= 0) return;
    showRewards(*this, {{"d", diamonds}}, {.box = {.opensDetails = false}});
    addPart<TerminalLabel>(*this, receiver);
  }
};

struct ChallengeView : DialogView {
  Ui<BackButton> btnClose{this, "btnClose"};
  Ui<Text> title{this, "title"}, desc{this, "desc"}, score{this, "score"}, power{this, "power"},
      triesLeft{this, "triesLeft"};
  Ui<Node> diamonds{this, "diamonds"}, drops{this, "drops"};
  Ui<AttemptButton> btnMatch{this, "btnMatch"}, btnSweep{this, "btnSweep"};
  Ui<MatchCostView> costOfSweep{btnSweep, "matchCost"};

  void initView(const Value& boss) {
    costOfSweep->initView(sweepCost);
    title->set(clubOf(boss)["teamName"]);
    desc->set(boss["desc"]);
    score->set(trans("worldBossActivity_challenge_score", boss["opponentScore"]));
    power->set(trans("worldBossActivity_challenge_power", boss["recommendPower"]));
    refill<Prize>(*diamonds, boss["opponentDiamond"], [](Prize& prize, const Value& amount, size_t index) {
      prize.initView(amount, index == 0 ? "for you" : "for your server's pool");
    });
    drops->clearChildren();
    for (const auto& [id, probability] : boss["outputProbability"].entries())
      appendRewards(*drops, tables()["WorldBossItem"][id]["contents"],
                    {.showsCurrencies = false, .showsCards = false});
  }
};

struct ChallengeCtrl : CtrlOf<ChallengeView> {
  Value boss, activity;
  EventStatus status;

  ChallengeCtrl() { dialogStatus.closesOnOutsideTouch = false; }

  void init() override {
    view->btnMatch->onClick([this] { run(challenge(false)); });
    view->btnSweep->onClick([this] { run(challenge(true)); });
  }
  void refresh() override {
    std::tie(boss, activity, status) = Challenge.read(args);
    view->initView(boss);
    showFreeMatches();
  }
  void onEnterScene() override {
    for (const Event<>& event : {WorldBossChanged, StatusLoaded})
      whileShown.on(event, [this] { showFreeMatches(); });
  }
  void showFreeMatches() { view->triesLeft->set(trans("challenge_leftCount", status.freeMatchesLeft())); }

  Task<> challenge(bool isSweep) {
    if (!status.canChallenge()) {
      showToast("worldBossActivity_cannot_challenge");
      co_return;
    }
    if (status.freeMatchesLeft() == 0) {
      const double price = status.price(activity["price"]);
      if (!co_await askToConfirm("league_buyChallengeTimes", trans("peak_buy_challenge_time", price)))
        co_return;
      if (!co_await requireBalance(price)) co_return;
    }
    if (isSweep) {
      if (co_await requireMatchCost(sweepCost)) launch(sweep(boss, status));
      co_return;
    }
    launch(play(boss, status));
    view->closeDialog();
  }
};
SCREEN(Challenge, ChallengeCtrl,
       "Assets/MorvaneRes/Game/UI/Scene/Activties/WorldBossActivity/WorldBossChallengeBroad.prefab");

// ---- Result of a sweep ----

struct SweepResultView : DialogView {
  Ui<BackButton> btnClose{this, "btnClose"}, btnConfirm{this, "btnConfirm"};
  Ui<Text> ourName{this, "ourName"}, enemyName{this, "enemyName"};
  Ui<Score> score{this, "score"};
  Ui<CrestView> ourLogo{this, "ourLogo"}, enemyLogo{this, "enemyLogo"};
  Ui<Node> rewards{this, "rewards"};
};

struct SweepResultCtrl : CtrlOf<SweepResultView> {
  SweepResultCtrl() { dialogStatus.closesOnOutsideTouch = false; }

  void refresh() override {
    const auto [boss, sweep] = SweepResult.read(args);
    const Value match = sweep["matchData"], rival = clubOf(boss);
    view->ourName->setUserText(PlayerInfoModel().getName());
    view->ourLogo->initView(PlayerInfoModel().getTeamLogo());
    view->enemyName->set(rival["teamName"]);
    view->enemyLogo->initView(rival["teamLogo"]);
    view->score->set(match["playerScore"], match["opponentScore"], "  :  ");
    showRewards(*view->rewards, sweep["gift"], {.isReceived = true, .box = {.opensDetails = false}});
  }
};
SCREEN(SweepResult, SweepResultCtrl,
       "Assets/MorvaneRes/Game/UI/Scene/Activties/WorldBossActivity/WorldBossMatchDetailBoard.prefab");

LABELS({"WorldBossChallengeBroad", "world boss"}, {"WorldBossMatchDetailBoard", "rush rewards"},
       {"WorldBossChallengeBroad/drops", "possible rewards"},
       {"WorldBossChallengeBroad/btnSweep", "rush without playing"});

ROLES({"WorldBossChallengeBroad/btnMatch", mainActionRole});

ICON_LABELS({"WorldBossChallengeBroad/diamonds", ""}, {"WorldBossChallengeBroad/drops", ""});

}  // namespace
}  // namespace club::worldBoss
