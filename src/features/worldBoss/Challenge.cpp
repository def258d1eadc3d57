// One of the clubs, and what beating it brings. A match may be played, or rushed for a ticket.
#include "core/Lang.h"
#include "core/TableConstants.h"
#include "core/Tables.h"
#include "features/worldBoss/WorldBoss.h"
#include "game/account/PlayerInfoModel.h"
#include "game/account/Stock.h"
#include "game/club/CrestView.h"
#include "game/goods/RewardRow.h"
#include "game/goods/ShowReward.h"
#include "game/match/PlayMatch.h"
#include "game/pay/Affordable.h"
#include "game/pay/Cost.h"
#include "game/pay/CostMark.h"
#include "game/requests/Activity.h"
#include "host/Words.h"
#include "tessel/BaseCtrl.h"
#include "tessel/Popups.h"
#include "tessel/control/refill.h"
#include "tessel/dialog/DialogView.h"

namespace club::worldBoss {
namespace {

const MatchCost rushCost{.tickets = 1, .title = "tips"};

Value clubOf(const Value& boss) { return tables()["TeamTotal"][boss["opponentName"]]; }

// ---- Playing: these go on when the screens are gone ----

Task<> play(Value boss, Standing standing) {
  const Reply begun = co_await req::activityWorldBossMatch(boss["opponentId"]);
  if (!begun.success) co_return;
  takeCost(begun.val["cost"]);
  // Should the server not tell it anew, the next one would else be paid for unasked.
  standing.record.add("matchTimes", -1);
  showReward((co_await match::playMatch(begun.val))["settlement"]["gift"]);
}

Task<> rush(Value boss, Standing standing) {
  const Reply rushed = co_await req::activityWorldBossSweep(boss["opponentId"]);
  if (!rushed.success) co_return;
  takeCost(rushed.val["cost"]);
  const Value ticket = CommonConstants::SweepItemId;
  ItemsMapModel.resetNum(ticket, ItemsMapModel.getNum(ticket) - 1);
  standing.record.set("matchTimes", rushed.val["matchTimes"]);
  go(RushResult, boss, rushed.val);
  showReward(rushed.val["gift"]);
  announce(Changed);
}

// ---- The club ----

struct Prize : View {
  void initView(const Value& diamonds) {
    if (diamonds.num() > 0) showRewards(*this, {{"d", diamonds}}, {.box = {.detail = false}});
  }
};

struct ChallengeView : DialogView {
  Ui<BackButton> btnClose{this, "btnClose"};
  Ui<Text> title{this, "title"}, desc{this, "desc"}, score{this, "score"}, power{this, "power"},
      triesLeft{this, "triesLeft"};
  Ui<Node> diamonds{this, "diamonds"}, drops{this, "drops"};
  Ui<VmButton> btnMatch{this, "btnMatch"}, btnSweep{this, "btnSweep"};
  Ui<CostMark> costOfRush{btnSweep, "matchCost"};

  void initView(const Value& boss) {
    costOfRush->initView(rushCost);
    title->set(clubOf(boss)["teamName"]);
    desc->set(boss["desc"]);
    score->set(trans("worldBossActivity_challenge_score", boss["opponentScore"]));
    power->set(trans("worldBossActivity_challenge_power", boss["recommendPower"]));
    refill<Prize>(*diamonds, boss["opponentDiamond"]);
    drops->clearChildren();
    for (const auto& [id, probability] : boss["outputProbability"].entries())
      addRewards(*drops, tables()["WorldBossItem"][id]["contents"], {.amounts = false, .cards = false});
  }
};

struct ChallengeCtrl : CtrlOf<ChallengeView> {
  Value boss, activity;
  Standing standing;

  ChallengeCtrl() { dialogStatus.touchClose = false; }

  void init() override {
    view->btnMatch->onClick([this] { run(challenge(false)); });
    view->btnSweep->onClick([this] { run(challenge(true)); });
  }
  void refresh() override {
    std::tie(boss, activity, standing) = Challenge.read(args);
    view->initView(boss);
    showTries();
  }
  void onEnterScene() override {
    shown.on(Changed, [this] { showTries(); });
  }
  void showTries() { view->triesLeft->set(trans("challenge_leftCount", standing.tries())); }

  Task<> challenge(bool isRush) {
    if (!standing.mayChallenge()) {
      showToast("worldBossActivity_cannot_challenge");
      co_return;
    }
    if (standing.tries() == 0) {
      const double price = standing.price(activity["price"]);
      if (!co_await confirmed("league_buyChallengeTimes", trans("peak_buy_challenge_time", price))) co_return;
      if (!co_await affordable(price)) co_return;
    }
    if (isRush) {
      if (co_await hasFor(rushCost)) launch(rush(boss, standing));
      co_return;
    }
    launch(play(boss, standing));
    view->closeDialog();
  }
};
SCREEN(Challenge, ChallengeCtrl,
       "Assets/MorvaneRes/Game/UI/Scene/Activties/WorldBossActivity/WorldBossChallengeBroad.prefab");

// ---- What a rush has brought ----

struct RushResultView : DialogView {
  Ui<BackButton> btnClose{this, "btnClose"}, btnConfirm{this, "btnConfirm"};
  Ui<Text> ourName{this, "ourName"}, enemyName{this, "enemyName"}, score{this, "score"};
  Ui<CrestView> ourLogo{this, "ourLogo"}, enemyLogo{this, "enemyLogo"};
  Ui<Node> rewards{this, "rewards"};
};

struct RushResultCtrl : CtrlOf<RushResultView> {
  RushResultCtrl() { dialogStatus.touchClose = false; }

  void refresh() override {
    const auto [boss, rush] = RushResult.read(args);
    const Value match = rush["matchData"], rival = clubOf(boss);
    view->ourName->say(PlayerInfoModel().getName());
    view->ourLogo->initView(PlayerInfoModel().getTeamLogo());
    view->enemyName->set(rival["teamName"]);
    view->enemyLogo->initView(rival["teamLogo"]);
    view->score->set(match["playerScore"].text() + "  :  " + match["opponentScore"].text());
    showRewards(*view->rewards, rush["gift"], {.received = true, .box = {.detail = false}});
  }
};
SCREEN(RushResult, RushResultCtrl,
       "Assets/MorvaneRes/Game/UI/Scene/Activties/WorldBossActivity/WorldBossMatchDetailBoard.prefab");

WORDS({"WorldBossChallengeBroad", "the world boss"}, {"WorldBossMatchDetailBoard", "what the rush brought"},
      {"WorldBossChallengeBroad/diamonds", "diamonds for you, and for the pool"},
      {"WorldBossChallengeBroad/drops", "besides"});

SIGNS({"WorldBossChallengeBroad/diamonds", ""}, {"WorldBossChallengeBroad/drops", "perhaps"});

}  // namespace
}  // namespace club::worldBoss
