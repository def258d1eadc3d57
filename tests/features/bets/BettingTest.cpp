#include "core/Format.h"
#include "features/bets/Bets.h"
#include "game/Screens.h"
#include "game/account/PlayerInfoModel.h"
#include "libs/Durations.h"
#include "rules/GameRules.h"
#include "support/Asked.h"
#include "support/ClubTest.h"

namespace club::bets {
namespace {

struct BettingTest : ClubTest {
  BettingTest() : ClubTest({.level = 30}) {}

  void openWithMoney() {
    club.info.set("m", 50'000'000);
    logInAgain();
    open(Activities, "QuizLottery");
  }
  void bet(const std::string& button, int units) {
    tap(button);
    for (int count = 0; count < units; ++count) tap("plusBtn");
    tap("btnConfirm");
  }
  void finishMatches() { club.modeState("quiz").set("began", server.now() - secondsPerDay); }

  // Collects all won bets, and checks that each pays its odds once. Returns their number.
  int collectAll() {
    int won = 0;
    const Value bets = ask(server, "lottery/history").val["list"];
    for (size_t row = 0; row < bets.size(); ++row) {
      const std::string button = "historyBoard/history/" + std::to_string(row) + "/prizedButton";
      if (!c.isVisible(button)) continue;
      const double had = money();
      tap(button);
      EXPECT_DOUBLE_EQ(money(), had + bets[row]["stakeNumber"].num() * bets[row]["odds"].num() * stakeUnit);
      c.back();
      waitUntilIdle();
      EXPECT_FALSE(c.isVisible(button)) << "a bet must pay out only once";
      ++won;
    }
    return won;
  }
};

TEST_F(BettingTest, EachBetIsChargedOnceAndAWinningBetPaysOutOnce) {
  openWithMoney();
  const std::string name = c.text("lobbyBoard/0/home/team");
  tap("lobbyBoard/0/winButton");
  tap("btnConfirm");
  EXPECT_EQ(requestCount("lottery/stake"), 0) << "no money has been bet";
  tap("plusBtn");
  tap("plusBtn");
  EXPECT_EQ(c.text("LotteryBetting/home"), name);
  EXPECT_TRUE(c.isVisible("result1") && !c.isVisible("result2") && !c.isVisible("result3")) << "a home win";
  server.once("lottery/stake", {.fault = ConnectionFault::ReplyLost});
  tap("btnConfirm");
  tap("button1");  // sends the request again
  EXPECT_EQ(money(), 48'000'000);
  EXPECT_EQ(c.text("lobbyBoard/0/winButton/label"), "Raise");
  for (const char* other : {"drawButton", "loseButton"}) bet("lobbyBoard/0/" + std::string(other), 2);
  EXPECT_EQ(money(), 44'000'000);

  finishMatches();
  tap("history");
  EXPECT_EQ(c.text("historyBoard/history/0/home"), name);
  EXPECT_EQ(collectAll(), 1) << "a match has one result";
}

// A lost bet is no win, and neither is a bet that waits to be collected.
TEST_F(BettingTest, TotalWinningsIncludeOnlyCollectedBets) {
  openWithMoney();
  for (const char* button : {"0/winButton", "0/drawButton", "0/loseButton", "1/winButton", "1/loseButton"})
    bet("lobbyBoard/" + std::string(button), 1);
  finishMatches();
  tap("history");
  EXPECT_EQ(c.text("historyBoard/prized"), "0K");
  const double had = money();
  EXPECT_GE(collectAll(), 1);
  tap("lobby");
  tap("history");
  EXPECT_EQ(c.text("historyBoard/prized"), formatIntWithComma((money() - had) / 1000) + "K")
      << "the server has counted them, too";
}

TEST_F(BettingTest, EarlierBetsOnAMatchCountTowardsItsLimit) {
  club.info.set("m", 500'000'000);
  logInAgain();
  open(Activities, "QuizLottery");
  tap("lobbyBoard/0/winButton");
  tap("plusBtn");
  tap("btnConfirm");
  const double more = maxStakePerMatch() / stakeUnit - 2;
  ask(server, "lottery/stake",
      {{"matchId", lastRequest("lottery/stake")["matchId"]}, {"stakeNumber", more}, {"matchResult", 2}});
  open(Activities, "QuizLottery");
  tap("lobbyBoard/0/loseButton");
  tap("plusBtn");
  tap("plusBtn");
  EXPECT_EQ(c.text("numTxt"), "1") << c.tree();
}

TEST_F(BettingTest, AHighVipLevelRaisesTheBettingLimit) {
  const double byLevel = maxStakePerMatch();
  PlayerInfoModel().data["vip"].set("lvl", 14);
  const double byVip = maxStakePerMatch();
  EXPECT_GT(byVip, byLevel);
  PlayerInfoModel().setLevel(1);
  EXPECT_EQ(maxStakePerMatch(), byVip);
}

TEST_F(BettingTest, TheMatchListShowsWhichMatchesHaveStarted) {
  open(Activities, "QuizLottery");
  EXPECT_EQ(c.text("lobbyBoard/3/when"), "Betting closes in 30m") << c.tree();
  server.once("activity/activityList", {.fault = ConnectionFault::ReplyLost});
  c.seconds(1805);
  c.drag("lobbyBoard", {0, 500});
  EXPECT_EQ(c.text("lobbyBoard/4/when"), "Match in progress") << "a new match must have moved it down:\n"
                                                              << c.tree();
}

TEST_F(BettingTest, AnIncompleteReplyToABetDoesNotEmptyTheMatchList) {
  open(Activities, "QuizLottery");
  const std::string home = c.text("lobbyBoard/0/home/team");
  server.once("lottery/stake", {.val = {{"m", 1'000'000}}});
  tap("lobbyBoard/0/winButton");
  tap("plusBtn");
  tap("btnConfirm");
  EXPECT_EQ(c.text("lobbyBoard/0/home/team"), home) << c.tree();
}

TEST(BettingMatch, PercentagesOfBetsOnEachResultAddUpToAHundred) {
  const auto shares = [](int win, int draw, int lose) {
    const Value stake = Value::record({{"1", win}, {"2", draw}, {"3", lose}});
    return Match{{{"globalStakeInfo", {{"stake", stake}}}}}.shares();
  };
  EXPECT_EQ(shares(0, 0, 0), (std::array{33, 33, 34}));
  EXPECT_EQ(shares(0, 0, 97), (std::array{1, 1, 98}));
  EXPECT_EQ(shares(28, 70, -1), (std::array{29, 71, 0}));
}

TEST_F(BettingTest, OnlyWinningBetsCanBeCollected) {
  const Value bets = Value::list();
  for (int status = 0; status < 5; ++status) bets.push({{"matchId", status}, {"stakeStatus", status}});
  const Value statistic = {{"stakeTotalTimes", 5}, {"stakeOverTimes", 4}, {"stakeWinTimes", 1}};
  server.on("lottery/history", {.val = {{"list", bets}, {"statistic", statistic}}});
  open(Activities, "QuizLottery");
  tap("history");
  EXPECT_EQ(c.text("historyBoard/winRate"), "25%") << "unfinished matches must not count";
  for (int status = 0; status < 5; ++status)
    EXPECT_EQ(c.isVisible("historyBoard/history/" + std::to_string(status) + "/prizedButton"), status == 2)
        << status;
}

}  // namespace
}  // namespace club::bets
