#include "core/Lang.h"
#include "core/Tables.h"
#include "features/peak/Peak.h"
#include "features/peak/Series.h"
#include "game/Screens.h"
#include "game/account/PlayerInfoModel.h"
#include "game/account/Stock.h"
#include "game/team/PlayerTeamsModel.h"
#include "libs/Durations.h"
#include "libs/Json.h"
#include "rules/TableConstants.h"
#include "support/Asked.h"
#include "support/ClubTest.h"
#include "tessel/NewDay.h"
#include "trial/Matches.h"
#include "trial/Today.h"

namespace club::peak {
namespace {

struct PeakTest : ClubTest {
  double points() const { return balance("pp"); }
  Value known() const { return club.modeState("peak"); }
  void fieldSecondTeam() {
    tap("t2/btnFormation");
    tap("automaticBtn");
    tap("saveBtn");
    open(PeakSeries);
  }
  // The player agrees to lose the next match, because he has no team for it.
  void forfeit(const char* button) { tap(button), tap("button2"); }
  bool canTap(const char* button) { return static_cast<VmButton&>(*c.find(button)).accepts(View::Click); }
};

TEST_F(PeakTest, MatchesInASeriesCanBePlayedOrSwept) {
  open(PeakSeries);
  EXPECT_TRUE(known()["teams"]["0"].isRecord()) << "the account's own line-up is the first team";
  fieldSecondTeam();
  tap("fireBtn");
  planResult(club, 2, 1);
  tap("slots/0/btnChallenge");
  EXPECT_EQ(c.text("games/0/score"), "2 : 1") << c.tree();
  EXPECT_FALSE(c.isVisible("closeBtn"));

  const double tickets = ItemsMapModel.getNum(CommonConstants::SweepItemId);
  server.once("peak/sweepChallenge", {.fault = ConnectionFault::ReplyLost});
  tap("sweepBtn");
  tap("button1");  // sends the request again
  EXPECT_EQ(ItemsMapModel.getNum(CommonConstants::SweepItemId), tickets - 1);
  EXPECT_EQ(c.text("games/1/score"), "0 : 1") << "the second team is weak";
  tap("handBtn");
  EXPECT_EQ(c.text("content"), trans("peak_forfeit_match", 3)) << "the third team is missing";
  tap("button2");
  EXPECT_EQ(c.text("games/2/score"), "0 : 3");
  EXPECT_EQ(requestCount("peak/challengeOver"), 1);
  EXPECT_TRUE(c.isVisible("closeBtn"));
  tap("closeBtn");
  EXPECT_EQ(c.text("challenges"), "Challenges left: 5/6") << c.tree();

  tap("fireBtn");  // during the break
  const double had = diamonds();
  EXPECT_EQ(c.text("content"), trans("peak_reset_tip", 50));
  tap("button2");
  EXPECT_EQ(diamonds(), had - 50);
  EXPECT_EQ(c.text("fireText"), "Challenge");
  tap("fireBtn");
  EXPECT_TRUE(c.has("slots/0/btnChallenge")) << "the player pays only once\n" << c.tree();
  c.back();
  waitUntilIdle();
  tap("historyBtn");
  EXPECT_TRUE(c.isVisible("scrollView/0/lose")) << c.tree();
  EXPECT_FALSE(c.isVisible("scrollView/0/win"));
  tap("scrollView/0");
  EXPECT_FALSE(c.isVisible("handBtn")) << "a finished series can't be continued";
  EXPECT_EQ(requestCount("peak/challengeOver"), 1);
}

TEST_F(PeakTest, AMissingTeamForfeitsItsMatchWithoutCostingASweepTicket) {
  open(PeakSeries);
  const Value teams = known()["teams"];
  for (const char* other : {"1", "2"}) teams.set(other, teams["0"].clone());
  open(PeakSeries);
  tap("fireBtn");
  EXPECT_EQ(c.toast(), "") << "all are there";
  for (const char* other : {"1", "2"}) teams.take(other);
  open(PeakSeries);
  tap("fireBtn");
  EXPECT_EQ(c.toast(), "Only 1 of your 3 teams can play. Any missing team forfeits its match.");
  EXPECT_EQ(requestCount("peak/initChallenge"), 0);
  planResult(club, 2, 1);
  tap("slots/0/btnChallenge");
  const double tickets = ItemsMapModel.getNum(CommonConstants::SweepItemId);
  for (const char* game : {"games/1/score", "games/2/score"}) {
    forfeit("sweepBtn");
    EXPECT_EQ(c.text(game), "0 : 3");
  }
  EXPECT_EQ(ItemsMapModel.getNum(CommonConstants::SweepItemId), tickets) << "no match was played";
  logInAgain();
  EXPECT_EQ(ItemsMapModel.getNum(CommonConstants::SweepItemId), tickets);
}

TEST_F(PeakTest, APlayerWithoutATeamLosesAMatchOnlyIfHeAgrees) {
  open(PeakSeries);
  for (const char* button : {"toggleBtn", "t1/btnDown", "toggleBtn"})
    tap(button);  // now the first team is missing
  tap("fireBtn");
  tap("slots/0/btnChallenge");
  EXPECT_EQ(c.text("content"), trans("peak_forfeit_match", 1)) << c.tree();
  tap("button1");
  EXPECT_EQ(requestCount("peak/initChallenge"), 0);
  forfeit("slots/0/btnChallenge");
  EXPECT_EQ(c.text("games/0/score"), "0 : 3") << c.tree();
  planResult(club, 1, 0);
  tap("handBtn");
  EXPECT_EQ(c.text("games/1/score"), "1 : 0") << c.tree();
  tap("handBtn");
  tap("button1");
  EXPECT_FALSE(c.has("games/2/score")) << c.tree();
  EXPECT_TRUE(c.isVisible("closeBtn")) << "the player can leave and pick a team";
}

TEST_F(PeakTest, ReadingTheRulesKeepsTheNewOrderOfTheTeams) {
  open(PeakSeries);
  tap("toggleBtn");
  tap("t1/btnDown");
  tap("ruleBtn");
  c.back();
  waitUntilIdle();
  tap("toggleBtn");
  EXPECT_EQ(lastRequest("peak/swapTeam")["order"]["peak1"], 2) << c.tree();
}

TEST_F(PeakTest, SkippingABreakThatHasJustEndedCostsNothing) {
  known().set("playsAgain", club.now() + 100);
  open(PeakSeries);
  tap("fireBtn");
  c.host().runFrame(100);
  tap("button2");
  EXPECT_EQ(requestCount("peak/resetPlayCd"), 0);
}

TEST_F(PeakTest, SkippingABreakRequiresEnoughDiamonds) {
  known().set("playsAgain", club.now() + 100);
  club.info.set("d", 0);
  logInAgain();
  open(PeakSeries);
  tap("fireBtn");
  tap("button2");
  EXPECT_EQ(requestCount("peak/resetPlayCd"), 0);
  EXPECT_EQ(c.text("content"), "You don't have enough diamonds. Buy more now?") << c.tree();
}

TEST_F(PeakTest, EachSweptMatchInASeriesRequiresATicket) {
  club.take("item", CommonConstants::SweepItemId,
            static_cast<int>(ItemsMapModel.getNum(CommonConstants::SweepItemId)));
  logInAgain();
  open(PeakSeries);
  tap("fireBtn");
  planResult(club, 2, 1);
  tap("slots/0/btnChallenge");
  tap("sweepBtn");
  EXPECT_EQ(requestCount("peak/sweepChallenge"), 0) << c.tree();
}

TEST_F(PeakTest, ASeriesCanBeContinuedAfterLeavingTheGame) {
  open(PeakSeries);
  tap("fireBtn");
  tap("slots/0/btnSweep");
  EXPECT_TRUE(c.isVisible("handBtn")) << c.tree();
  c.back();
  waitUntilIdle();
  EXPECT_EQ(c.text("challenges"), "Challenges left: 5/6");
  logInAgain();
  open(PeakSeries);
  EXPECT_EQ(c.text("fireText"), "Continue Series") << "a series can continue during the break";
  tap("fireBtn");
  forfeit("sweepBtn");
  EXPECT_EQ(requestCount("peak/initChallenge"), 1);
  EXPECT_TRUE(c.has("games/1/score")) << c.tree();
}

TEST_F(PeakTest, ASeriesInterruptedInItsFirstMatchCanBeContinued) {
  open(PeakSeries);
  ask(server, "peak/newOpponent");
  ask(server, "peak/initChallenge", {{"pid", (*known()["offered"].entries().begin()).key}});
  open(PeakSeries);  // the game was closed during the first match
  tap("fireBtn");
  planResult(club, 1, 0);
  tap("handBtn");
  EXPECT_EQ(lastRequest("peak/challenge")["challengeOrder"], 1);
  EXPECT_EQ(c.text("games/0/score"), "1 : 0") << c.tree();
}

TEST_F(PeakTest, LeavingASeriesRequiresConfirmationIfItCannotBeResumed) {
  const Value info = ask(server, "peak/info").val.clone();
  info.take("keepsSeries");
  server.on("peak/info", {.val = info});
  open(PeakSeries);
  tap("fireBtn");
  tap("slots/0/btnSweep");
  c.back();
  waitUntilIdle();
  EXPECT_EQ(c.text("content"), trans("peak_leave_series")) << c.tree();
  tap("button1");
  server.once("peak/challenge", {.val = "The server is busy.", .code = 9});
  forfeit("handBtn");
  tap("button2");  // closes the error message
  tap("closeBtn");
  EXPECT_EQ(c.text("content"), trans("peak_leave_series")) << c.tree();
  tap("button2");
  EXPECT_FALSE(c.has("handBtn"));
}

TEST_F(PeakTest, AutomaticSelectionLeavesSubstitutesFreeForOtherTeams) {
  open(PeakSeries);
  tap("t1/btnFormation");
  tap("automaticBtn");
  tap("saveBtn");
  const Value bench = known()["teams"]["0"]["rep"];
  for (const auto& [slot, pcid] : bench.entries())
    EXPECT_EQ(pcid, 0) << "a substitute could start in another team";
  open(PeakSeries);
  EXPECT_EQ(c.text("missingFootballers"), "Three teams need 33 different players. You need 4 more.");
}

TEST_F(PeakTest, PaymentPromptsStateHowManyChallengesThePlayerGets) {
  known().set("playsAgain", club.now() + 100);
  today(club, "peak").set("peakChallenges", 6);
  open(PeakSeries);
  tap("fireBtn");
  EXPECT_EQ(c.text("content"), trans("peak_reset_without_challenges", 10));
  c.back();
  waitUntilIdle();
  known().set("playsAgain", 0);
  open(PeakSeries);
  tap("fireBtn");
  EXPECT_EQ(c.text("content"), "Buy 3 more challenges for 50 diamonds? They expire at the end of today.");
}

TEST_F(PeakTest, FreeChallengesAreAvailableAgainTheNextDay) {
  today(club, "peak").set("peakChallenges", 6);
  known().set("waiting", 5);  // so the screen waits for no countdown
  known().set("isRanked", true);
  open(PeakSeries);
  tap("toggleBtn");  // the player is still changing his teams at midnight
  c.host().time.unixTime += secondsPerDay;
  c.seconds(2);
  tap("fireBtn");
  EXPECT_EQ(c.toast(), trans("peak_warn_finish_change")) << "the new order isn't saved yet";
  tap("toggleBtn");
  tap("fireBtn");
  EXPECT_TRUE(c.has("slots/0/btnChallenge")) << c.tree();
}

TEST_F(PeakTest, ThePlayerCanCloseASeriesThatTheServerHasAlreadyEnded) {
  open(PeakSeries);
  tap("fireBtn");
  tap("slots/0/btnSweep");
  EXPECT_FALSE(c.isVisible("closeBtn")) << c.tree();
  known()["series"].clear();
  forfeit("handBtn");
  tap("button2");  // "This series is over."
  EXPECT_TRUE(c.isVisible("closeBtn")) << "not every phone has a back key";
  tap("closeBtn");
  EXPECT_EQ(c.text("fireText"), "Skip the Break") << "there is nothing to continue";
}

TEST_F(PeakTest, TeamOrderAndVisibilityAreSavedAfterEditing) {
  open(PeakSeries);
  tap("toggleBtn");
  tap("t1/btnUp");  // from the first place to the last
  tap("lockBtn");
  EXPECT_EQ(c.toast(), "Finish changing the order of your teams first.");
  tap("toggleBtn");
  const Value order = lastRequest("peak/swapTeam")["order"];
  EXPECT_EQ(order["peak1"], 3);
  EXPECT_EQ(order["peak3"], 1);
  EXPECT_TRUE(c.isVisible("t1/empty")) << c.tree();
  EXPECT_FALSE(c.isVisible("t3/empty"));

  tap("lockBtn");
  tap("t3/hides");
  tap("lockBtn");
  EXPECT_EQ(lastRequest("peak/hideTeam")["status"]["peak1"], 0);
  EXPECT_EQ(c.toast(), "Other managers can no longer see your hidden teams.");
  EXPECT_TRUE(c.isVisible("t3/hidden"));
}

TEST_F(PeakTest, NoFootballerPlaysInTwoTeams) {
  open(PeakSeries);
  tap("t2/btnFormation");
  tap("automaticBtn");
  tap("saveBtn");
  EXPECT_EQ(c.toast(), "Saved") << c.tree();
  EXPECT_TRUE(Peak().ownTeams().lineUpInGame(2).isRecord()) << "known before the server is asked again";
  std::set<std::string> first;
  for (const auto& [seat, pcid] : known()["teams"]["0"]["init"].entries())
    first.insert(club.requireCard(pcid)["cid"].text());
  for (const auto& [seat, pcid] : known()["teams"]["1"]["init"].entries())
    EXPECT_FALSE(first.contains(club.requireCard(pcid)["cid"].text()));
  tap("clearFormationBtn");
  tap("button2");
  EXPECT_FALSE(known()["teams"].has("1"));
  EXPECT_FALSE(Peak().ownTeams().lineUpInGame(2).isRecord());
}

TEST_F(PeakTest, RankedPlayersEarnPeakPointsEveryHour) {
  open(PeakSeries);
  known().set("isRanked", true);
  open(PeakSeries);
  const double had = points();
  c.seconds(3601);
  EXPECT_EQ(c.text("payLeft"), "") << c.tree();
  const std::string score = c.text("scoreArea/score");
  c.host().runFrame(secondsPerHour);
  waitUntilIdle();
  EXPECT_NE(c.text("scoreArea/score"), score) << "the rank earns more before the points are collected";
  const std::string told = c.text("rewardPoint");
  tap("receiveBtn");
  EXPECT_GT(points(), had);
  EXPECT_EQ("x" + Value(points() - had).text(), told);
  tap("everyTaskBtn");
  EXPECT_EQ(c.text("tasks/0/progress"), "0/1");
  tap("closeBtn");
}

TEST_F(PeakTest, AReplyWithoutABalanceLeavesThePeakPointsUnchanged) {
  club.info.set("pp", 100);
  logInAgain();
  open(PeakSeries);
  known().set("isRanked", true);
  open(PeakSeries);
  c.host().runFrame(secondsPerHour);
  waitUntilIdle();
  server.once("peak/receivePeakPoint", {.val = Value::record()});
  tap("receiveBtn");
  EXPECT_EQ(requestCount("peak/receivePeakPoint"), 1);
  EXPECT_EQ(points(), 100);
}

TEST_F(PeakTest, TheEndOfTheSeasonClosesTheScreenAndItsDialogs) {
  constexpr double season = 14 * secondsPerDay;
  open(Home);
  open(PeakSeries);
  tap("everyTaskBtn");
  ASSERT_TRUE(c.has("PeakEveryTask")) << c.tree();
  c.host().runFrame(season);
  waitUntilIdle();
  EXPECT_EQ(scenes().curSceneInfo()->path, Home.path) << c.tree();
  EXPECT_FALSE(c.has("PeakEveryTask"));
}

TEST_F(PeakTest, AMatchAlsoGrantsEventRewards) {
  open(PeakSeries);
  const double money = PlayerInfoModel().getMoney();
  const Value game = {{"attacker", {{"win", true}, {"team", true}}}, {"defender", {{"win", false}}}};
  server.once(
      "match/match",
      {.val = {{"settlement", {{"list", Value::record({{"1", game}})}, {"exchangeReward", {{"m", 700}}}}}}});
  tap("fireBtn");
  tap("slots/0/btnChallenge");
  EXPECT_EQ(PlayerInfoModel().getMoney(), money + 700);
}

TEST_F(PeakTest, TheShopSellsBoxesForDiamondsOrPeakPoints) {
  club.give({{"pp", 5'000}});
  logInAgain();
  open(PeakSeries);
  known().set("dayScore", 2400);
  tap("storeBtn");
  const double hadPoints = points(), hadDiamonds = diamonds();
  EXPECT_EQ(c.text("exchanges"), "Exchanges left: 15 (15 earned today)");
  server.replyDelay = [] { return 1.0; };
  tap("dPurchaseBtn");
  tap("purchaseBtn");
  EXPECT_EQ(diamonds(), hadDiamonds - 50);
  EXPECT_EQ(c.text("boxesLeft"), "Left: 14/15") << "the next price must be known";
  server.replyDelay = {};
  c.back();
  waitUntilIdle();
  EXPECT_EQ(ItemsMapModel.getNum(20010), 1);
  tap("pdPurchaseBtn");
  EXPECT_EQ(points(), hadPoints - 15 * 200);
  EXPECT_EQ(ItemsMapModel.getNum(20010), 16);
  c.back();
  waitUntilIdle();
  tap("pdPurchaseBtn");
  EXPECT_EQ(c.toast(), "You have no exchanges left. Raise your score today to unlock more.");

  tap("refreshBtn");
  tap("refreshBtn");
  EXPECT_EQ(diamonds(), hadDiamonds - 70);
}

TEST_F(PeakTest, AnOpenShopSellsBoxesAgainOnANewDay) {
  open(PeakSeries);
  today(club, "peak").set("boxes_d", 15);
  tap("storeBtn");
  EXPECT_EQ(c.text("boxesLeft"), "Left: 0/15");
  today(club, "peak").set("boxes_d", 0);  // as after midnight
  send(NewDay);
  waitUntilIdle();
  EXPECT_EQ(c.text("boxesLeft"), "Left: 15/15");
}

TEST_F(PeakTest, ExchangingPeakPointsBuysEveryBoxThePlayerCanAfford) {
  open(PeakSeries);
  club.give({{"pp", 720 - points()}});
  known().set("dayScore", 2400);
  logInAgain();
  open(PeakSeries);
  tap("storeBtn");
  EXPECT_EQ(c.text("exchangePrice"), "x200");
  EXPECT_EQ(c.text("exchangeTotal"), "3 boxes for 600 peak points");
  tap("pdPurchaseBtn");
  EXPECT_EQ(points(), 120);
  EXPECT_EQ(ItemsMapModel.getNum(20010), 3);
  c.back();
  waitUntilIdle();
  EXPECT_EQ(c.text("exchanges"), "Exchanges left: 12 (15 earned today)");
  tap("pdPurchaseBtn");
  EXPECT_EQ(points(), 120) << "the server refuses";
  c.errors();
}

TEST_F(PeakTest, TasksWithRewardsComeFirstAndCollectedTasksLast) {
  const Value list = Value::list();
  for (const int status : {1, -1, 0})
    list.push({{"ID", 1}, {"type", 1}, {"condition", 1}, {"status", status}});
  server.on("peak/dailyTaskInfo", {.val = {{"list", list}}});
  open(PeakSeries);
  tap("everyTaskBtn");
  EXPECT_TRUE(c.isVisible("tasks/0/border")) << c.tree();
  EXPECT_TRUE(canTap("tasks/0/receiveBtn"));
  EXPECT_FALSE(canTap("tasks/1/receiveBtn")) << "this task isn't done yet";
  EXPECT_TRUE(c.isVisible("tasks/2/taken"));
}

TEST_F(PeakTest, TheShopTellsThePlayerIfAnOfferIsSoldOutOrNoRefreshesAreLeft) {
  open(PeakSeries);
  tap("storeBtn");
  known()["offers"][0].set("buyCount", 99);
  today(club, "peak").set("peakRefreshes", tables()["PeakStoreRefresh"].size());
  open(PeakSeries);
  tap("storeBtn");
  tap("offers/0/btnBuy");
  EXPECT_EQ(c.toast(), trans("peak_bought_time_none")) << c.tree();
  tap("refreshBtn");
  EXPECT_EQ(c.toast(), trans("peak_refresh_no_time"));
}

TEST_F(PeakTest, APurchaseCountsEvenIfTheShopReloadsMeanwhile) {
  club.give({{"pp", 5'000}});
  logInAgain();
  open(PeakSeries);
  tap("storeBtn");
  const std::string before = c.text("offers/0/limit");
  tap("offers/0/btnBuy");
  send(NewDay);
  waitUntilIdle();
  tap("purchaseBtn");
  c.back();  // closes the reward
  waitUntilIdle();
  EXPECT_NE(c.text("offers/0/limit"), before) << c.tree();
}

TEST_F(PeakTest, BuyingChallengesRequiresEnoughDiamonds) {
  open(PeakSeries);
  today(club, "peak").set("peakChallenges", 6);
  for (const double had : {49, 50}) {
    club.info.set("d", had);
    logInAgain();
    open(PeakSeries);
    tap("fireBtn");
    tap("button2");
    EXPECT_EQ(requestCount("peak/buyChallenge"), had < 50 ? 0 : 1);
    dialogs().closeScreenDialogs();
  }
  EXPECT_EQ(diamonds(), 0);
  EXPECT_EQ(c.text("challenges"), "Challenges left: 3/6");
}

TEST_F(PeakTest, OpponentsCanHideTeamsAndTheServerCanDisableSweeps) {
  server.on("peak/canSweepChallenge", {.val = {{"inSweepTime", false}}});
  open(PeakSeries);
  tap("fireBtn");
  EXPECT_THAT(c.text("slots/0/teamsPower/1"), testing::EndsWith(trans("pd_peak_locked"))) << c.tree();
  EXPECT_THAT(c.text("slots/0/teamsPower/0"), testing::Not(testing::EndsWith(trans("pd_peak_locked"))));
  EXPECT_FALSE(canTap("slots/0/btnSweep"));
}

TEST_F(PeakTest, ReorderingTheOpponentsTeamsDoesNotRevealAHiddenTeam) {
  const Value offered = ask(server, "peak/newOpponent").val.clone();
  offered["opponents"]["1"]["peakTeam"].set("teamOrder", {{"peak1", 2}, {"peak2", 1}, {"peak3", 3}});
  server.on("peak/newOpponent", {.val = offered});
  open(PeakSeries);
  tap("fireBtn");
  EXPECT_THAT(c.text("slots/0/teamsPower/0"), testing::EndsWith(trans("pd_peak_locked"))) << c.tree();
}

TEST_F(PeakTest, UnrankedPlayersEarnNoPoints) {
  open(PeakSeries);
  known().set("rank", -1);
  open(PeakSeries);
  c.seconds(3601);
  EXPECT_EQ(c.text("Peak/rank"), "--") << c.tree();
  EXPECT_FALSE(canTap("receiveBtn"));
}

TEST_F(PeakTest, PointsFromTheLastSeasonCanBeCollectedBeforeTheFirstSeries) {
  open(PeakSeries);
  known().set("waiting", 30);
  open(PeakSeries);
  const double had = points();
  tap("receiveBtn");
  EXPECT_EQ(points(), had + 30);
}

TEST_F(PeakTest, TheShopWaitsLongerAfterEachFailedRefresh) {
  open(PeakSeries);
  server.on("peak/shop", {.val = {{"nextAutoRefreshTime", 1}}});
  tap("storeBtn");
  server.on("peak/shop", {.code = 7});
  c.seconds(31);
  EXPECT_EQ(requestCount("peak/shop"), 3) << "after 5 s, and 10 s later";
}

TEST_F(PeakTest, OffersCannotBeBoughtUntilTheirPriceIsLoaded) {
  open(PeakSeries);
  for (const char* button : {"dPurchaseBtn", "PeakStore/refreshBtn"}) {
    server.once("peak/shop", {.val = "Come back later.", .code = 9});
    tap("storeBtn");
    tap("button2");
    EXPECT_EQ(c.text("boxPrice"), "") << "must stay empty until the price is loaded";
    const int before = requestCount("peak/shop");
    tap(button);
    EXPECT_EQ(requestCount("peak/shop"), before + 1) << "the price must be loaded first";
    for (const char* offer : {"purchaseBtn", "PeakShopRefreshDialog"}) EXPECT_FALSE(c.has(offer)) << offer;
    dialogs().closeScreenDialogs();
    waitUntilIdle();
  }
}

TEST_F(PeakTest, TheShopReloadsEvenIfItsCountdownStartsAtZero) {
  open(PeakSeries);
  server.once("peak/shop", {.val = {{"nextAutoRefreshTime", 0}}});
  tap("storeBtn");
  c.seconds(6);
  EXPECT_EQ(requestCount("peak/shop"), 2);
}

TEST_F(PeakTest, AClosedShopSendsNoRequests) {
  open(PeakSeries);
  server.once("peak/shop", {.val = {{"nextAutoRefreshTime", 1}}});
  tap("storeBtn");
  server.on("peak/shop", {.val = {{"nextAutoRefreshTime", 1}}, .delay = 3});
  c.seconds(6);
  open(Rules);  // before the answer
  c.seconds(20);
  EXPECT_EQ(requestCount("peak/shop"), 2);
}

// The shipped table has no such rows.
TEST_F(PeakTest, TheScoreTableShowsPointsPerHour) {
  tables()["PeakReward"][0].set("peakNightCount", 3);
  tables()["PeakReward"][0].set("peakDailyCount", 12);
  open(Rules);
  tap("score");
  EXPECT_EQ(c.text("scores/0/perHour"), "12/h ");
  EXPECT_FALSE(c.isVisible("scores/1/perHour"));
}

// A side without a team loses by three goals.
TEST(Series, ShowsThePlayersScoreFirst) {
  const auto side = [](int goals, bool won, bool there) -> Value {
    return {{"score", goals}, {"win", won}, {"team", there}};
  };
  const auto game = [&](Value attacker, Value defender) -> Value {
    return {{"attacker", attacker}, {"defender", defender}};
  };
  const struct {
    Value attacker, defender;
    bool attacks;
    std::pair<double, double> goals;
  } cases[] = {{side(2, true, true), side(1, false, true), true, {2, 1}},
               {side(2, true, true), side(1, false, true), false, {1, 2}},
               {side(0, true, true), side(0, false, false), true, {3, 0}},
               {side(0, true, true), side(0, false, false), false, {0, 3}},
               {side(0, false, false), side(0, false, false), true, {0, 3}}};
  for (const auto& one : cases) {
    const Series series{
        {{"selfIsAttacker", one.attacks}, {"match", {{"1", game(one.attacker, one.defender)}}}}};
    EXPECT_EQ(series.games().at(0).goals(), one.goals);
    EXPECT_FALSE(series.hasNextGame()) << "a finished series has no next match";
  }
}

TEST(Series, EndsWhenOneSideHasWonTwice) {
  const struct {
    std::vector<bool> wins;
    bool goesOn;
  } cases[] = {{{true}, true},
               {{true, false}, true},
               {{true, true}, false},
               {{false, false}, false},
               {{true, false, true}, false}};
  for (const auto& one : cases) {
    const Value list = Value::record();
    for (const bool won : one.wins)
      list.set(std::to_string(list.size() + 1),
               {{"attacker", {{"win", won}}}, {"defender", {{"win", !won}}}});
    const Series series{{{"list", list}}};
    EXPECT_EQ(series.hasNextGame(), one.goesOn) << list.size();
    EXPECT_EQ(series.nextGameNumber(), static_cast<int>(one.wins.size()) + 1);
  }
}

TEST_F(PeakTest, SweepingASeriesRequiresATicket) {
  club.take("item", 2, static_cast<int>(ItemsMapModel.getNum(2)));
  logInAgain();
  open(PeakSeries);
  tap("fireBtn");
  tap("slots/0/btnSweep");
  EXPECT_EQ(c.text("title"), "Notice");
  EXPECT_EQ(requestCount("peak/initChallenge"), 0);
}

TEST_F(PeakTest, AScoreExactlyAtTheThresholdEarnsTheReward) {
  const auto reached = [](double count) { return Peak{{{"peakDailyCount", count}}}.reachedRewardRow(); };
  const Value top = tables()["PeakRewardNum"][0], next = tables()["PeakRewardNum"][1];
  EXPECT_EQ(reached(top["peakCountReward"].num()), top);
  EXPECT_EQ(reached(top["peakCountReward"].num() - 1), next);
  EXPECT_TRUE(reached(0).isAbsent());
}

// The server's word for a defeat has at most five letters.
TEST_F(PeakTest, TheHistoryShowsWinsLossesAndRankChanges) {
  open(PeakSeries);
  const Value first = {{"selfIsAttacker", true}, {"curRank", 31}, {"result", "loses"}},
              later = {{"preRank", 31}, {"curRank", 35}, {"result", "winner"}};
  go(History, Value{{"record", Value::list({first, later})}});
  waitUntilIdle();
  EXPECT_FALSE(c.isVisible("scrollView/0/dropped")) << c.tree();
  EXPECT_EQ(c.text("scrollView/1/dropped"), "4");
  EXPECT_TRUE(c.isVisible("scrollView/0/lose") && !c.isVisible("scrollView/0/win"));
  EXPECT_TRUE(c.isVisible("scrollView/1/win") && !c.isVisible("scrollView/1/lose"));
}

TEST_F(PeakTest, AnEmptySweepReplyDoesNotEndAMatchSeries) {
  open(PeakSeries);
  tap("fireBtn");
  tap("slots/0/btnSweep");
  ASSERT_TRUE(c.isVisible("handBtn")) << c.tree();
  server.once("peak/sweepChallenge", {.val = Value::record()});
  forfeit("sweepBtn");
  ASSERT_TRUE(dialogs().topDialog()) << "the player must be able to continue";
  forfeit("handBtn");
  EXPECT_EQ(lastRequest("peak/challenge")["challengeOrder"], 2);
}

TEST_F(PeakTest, AnIncompleteReplyDoesNotReplaceTheSavedFirstTeam) {
  open(PeakSeries);
  const Value info = ask(server, "peak/info").val.clone();
  info["team"].take("teamFlag");
  server.on("peak/info", {.val = info});
  const int saved = requestCount("peak/saveTeam");
  open(PeakSeries);
  EXPECT_EQ(requestCount("peak/saveTeam"), saved) << "the account's line-up would replace it";
}

TEST_F(PeakTest, TheRegularLineUpIsUsedAsTeam1IfNoPeakTeamsAreSaved) {
  const Value info = ask(server, "peak/info").val.clone();
  for (const Value& none : {Value(), Value::record(), Value::list()}) {
    for (const char* teams : {"teamInfo", "teamFlag"}) info["team"].set(teams, none);
    server.on("peak/info", {.val = info.clone()});
    open(PeakSeries);
    EXPECT_FALSE(c.isVisible("t1/empty")) << toJson(none);
    EXPECT_EQ(Peak().ownTeams().lineUpInGame(1)["init"], PlayerTeamsModel().getCurrentTeam()["init"])
        << toJson(none);
  }
}

TEST_F(PeakTest, TheScreenOpensEvenIfTheFirstTeamCannotBeSaved) {
  const Value info = ask(server, "peak/info").val.clone();
  for (const char* teams : {"teamInfo", "teamFlag"}) info["team"].take(teams);
  server.on("peak/info", {.val = info});
  server.once("peak/saveTeam", {.val = "busy", .code = 9});
  open(PeakSeries);
  if (c.has("button2")) tap("button2");
  EXPECT_EQ(scenes().curSceneInfo()->path, PeakSeries.path);
  EXPECT_TRUE(c.isVisible("t1/empty"));
  open(PeakSeries);
  EXPECT_FALSE(c.isVisible("t1/empty")) << "the import must be tried again";
}

}  // namespace
}  // namespace club::peak
