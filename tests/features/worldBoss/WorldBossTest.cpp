#include <algorithm>

#include "core/Lang.h"
#include "features/activities/Activity.h"
#include "features/worldBoss/WorldBoss.h"
#include "game/Screens.h"
#include "game/account/PlayerInfoModel.h"
#include "game/account/Stock.h"
#include "support/Asked.h"
#include "support/ClubTest.h"
#include "trial/Matches.h"

namespace club::worldBoss {
namespace {

struct WorldBossTest : ClubTest {
  double tickets() const { return ItemsMapModel.getNum(2); }
  void sweep() {
    planResult(club, 2, 1);
    tap("btnSweep");
    c.back();  // closes the reward
    waitUntilIdle();
    tap("WorldBossMatchDetailBoard/btnConfirm");
  }
};

TEST_F(WorldBossTest, SweepsCostTicketsAndExtraMatchesCostDiamonds) {
  club.info.set("d", 1'000);
  club.give({{"item", makeItemList("2", 5)}});
  logInAgain();
  open(Activities, "WorldBoss");
  EXPECT_EQ(c.text("bosses/0/label"), "CD Serradouro") << c.tree();
  const double had = tickets();
  tap("bosses/2");
  for (int match = 1; match <= 3; ++match) sweep();
  EXPECT_EQ(c.text("WorldBossChallengeBroad/triesLeft"), "Attempts left today: 0") << c.tree();
  EXPECT_EQ(tickets(), had - 3 + 30) << "each match has also earned some";
  EXPECT_EQ(diamonds(), 1'030);
  EXPECT_EQ(c.text("WorldBossChallengeBroad/score"), "Points: 50");
  EXPECT_EQ(club.modeState("WorldBoss")["points"], 3 * 50) << "the promised points, whatever the score was";
  EXPECT_THAT(c.text("ranks/own"), testing::HasSubstr(">20</color>"));

  server.once("activity/worldBossSweep", {.fault = ConnectionFault::ReplyLost});
  tap("btnSweep");
  EXPECT_EQ(c.text("content"), trans("peak_buy_challenge_time", 20));
  tap("button2");  // pays for another match
  tap("button1");  // sends the request again
  EXPECT_EQ(diamonds(), 1'030 - 20 + 10);
  EXPECT_EQ(tickets(), had - 4 + 40);
  c.back();
  waitUntilIdle();
  tap("WorldBossMatchDetailBoard/btnConfirm");
  tap("btnMatch");
  tap("button2");
  EXPECT_EQ(diamonds(), 1'020 - 40 + 10);
}

TEST_F(WorldBossTest, SweepingRequiresATicket) {
  club.take("item", 2, static_cast<int>(tickets()) - 1);
  logInAgain();
  open(Activities, "WorldBoss");
  tap("bosses/0");  // a boss without drops
  sweep();
  EXPECT_EQ(tickets(), 0);
  tap("btnSweep");
  EXPECT_EQ(requestCount("activity/worldBossSweep"), 1) << c.tree();
}

TEST_F(WorldBossTest, AfterTheLastFreeMatchTheNextOneCostsDiamonds) {
  today(club, "worldBoss").set("bossTries", 2);
  open(Activities, "WorldBoss");
  planResult(club, 2, 1);
  tap("bosses/0");
  tap("btnMatch");
  dialogs().closeScreenDialogs();
  waitUntilIdle();
  tap("bosses/0");
  tap("btnMatch");
  EXPECT_EQ(c.text("content"), trans("peak_buy_challenge_time", 20)) << c.tree();
  club.info.set("d", 19);
  logInAgain();
  tap("button2");
  EXPECT_EQ(requestCount("activity/worldBossMatch"), 1) << "the player can't pay for the match";
}

TEST_F(WorldBossTest, ThePageAndItsDialogShowTheSameNumberOfAttempts) {
  today(club, "worldBoss").set("bossTries", 3);
  open(Activities, "WorldBoss");
  tap("bosses/0");
  today(club, "worldBoss").set("bossTries", 1);  // as after midnight
  sendSafely(WorldBossChanged);
  waitUntilIdle();
  for (const char* place : {"WorldBossActivityBoard/triesLeft", "WorldBossChallengeBroad/triesLeft"})
    EXPECT_EQ(c.text(place), "Attempts left today: 2") << place;
}

TEST_F(WorldBossTest, EachPlayerCanTakeHisShareOfThePrizePoolOnlyOnce) {
  open(Activities, "WorldBoss");
  club.modeState("WorldBoss").set("opens", server.now() + 10);
  sendSafely(WorldBossChanged);
  waitUntilIdle();
  EXPECT_EQ(c.text("redPack/amount"), "  X1000") << c.tree();
  EXPECT_EQ(c.text("btnGrab/label").substr(0, 12), "Opens in 00:");
  server.once("activity/worldBossInfo", {.val = "busy", .code = 9});  // at this moment
  c.seconds(25);
  EXPECT_EQ(c.text("redPack/amount"), "  X1400");
  tap("bosses/0");
  tap("btnMatch");
  EXPECT_EQ(requestCount("activity/worldBossMatch"), 0) << "no matches while the pool is open";
  tap("WorldBossChallengeBroad/btnClose");
  const double had = diamonds();
  tap("btnGrab");
  EXPECT_EQ(diamonds(), had + 14);
  c.back();
  waitUntilIdle();
  EXPECT_EQ(c.text("baseCount"), "14") << c.tree();
  EXPECT_TRUE(c.isVisible("grabbed"));
  EXPECT_FALSE(c.isVisible("btnGrab"));
  EXPECT_EQ(ask(server, "activity/worldBossGrab").refusal, "You have already taken your share.");
  EXPECT_EQ(diamonds(), had + 14);
  c.back();
  c.seconds(61);
  tap("bosses/0");
  tap("btnMatch");
  EXPECT_EQ(requestCount("activity/worldBossMatch"), 1) << "the pool has closed";
}

TEST_F(WorldBossTest, TheTopManagerOfTheTopServerWinsThreePercentOfThePrizePool) {
  club.modeState("WorldBoss").set("points", 5'000);
  club.modeState("WorldBoss").set("opens", server.now());
  open(Activities, "WorldBoss");
  EXPECT_EQ(c.text("redPack/amount"), "  X1500") << c.tree();
  const double had = diamonds();
  tap("btnGrab");
  EXPECT_EQ(diamonds(), had + 45) << "a hundredth, times three for the first manager";
}

TEST_F(WorldBossTest, NoMatchStartsWhileThePrizePoolIsOpen) {
  club.modeState("WorldBoss").set("opens", server.now());
  open(Activities, "WorldBoss");
  tap("bosses/0");
  for (const int played : {0, 1}) {
    tap("btnMatch");
    EXPECT_EQ(requestCount("activity/worldBossMatch"), played) << c.tree();
    c.seconds(61);
  }
}

TEST_F(WorldBossTest, ReopeningThePageShowsThatThePrizePoolHasOpened) {
  open(Activities, "WorldBoss");
  EXPECT_EQ(c.text("redPack/title"), "The pool is closed") << c.tree();
  club.modeState("WorldBoss").set("opens", server.now() + 10);
  sendSafely(WorldBossChanged);
  waitUntilIdle();
  const auto tabs = activities::all();
  const auto index = std::ranges::find(tabs, "WorldBoss", &activities::Activity::kind) - tabs.begin();
  tap("tabs/" + std::to_string(index + 1) + "/btnTouch");
  c.seconds(20);
  tap("tabs/" + std::to_string(index) + "/btnTouch");
  EXPECT_EQ(c.text("redPack/title"), "The pool is open") << c.tree();
}

TEST_F(WorldBossTest, TheRulesListTheRewardForEachRank) {
  open(Ranks, true);
  EXPECT_TRUE(c.isVisible("ranks/2/place/num3")) << c.tree();
  EXPECT_EQ(c.text("ranks/3/place/number"), "Rank 4");
  EXPECT_EQ(c.text("own"), "Not ranked");
  tap("btnHelp");
  EXPECT_EQ(c.text("bands/3/places"), "4 - 10");
  EXPECT_EQ(c.text("bands/3/reward"), "Base share ×2");
}

TEST(WorldBossStanding, EachExtraMatchCostsMoreUpToAMaximum) {
  const auto standing = [](const Value& record) { return EventStatus{record}; };
  const Value prices = Value::list({10, 20, 50});
  EXPECT_EQ(standing({{"matchTimes", 3}}).freeMatchesLeft(), 3);
  EXPECT_EQ(standing({{"matchTimes", -2}}).freeMatchesLeft(), 0);
  EXPECT_EQ(standing({{"matchTimes", 0}}).price(prices), 10);
  EXPECT_EQ(standing({{"matchTimes", -2}}).price(prices), 50);
  EXPECT_EQ(standing({{"matchTimes", -9}}).price(prices), 50);
}

TEST_F(WorldBossTest, ThePageOpensEvenIfTheServerSendsNoBosses) {
  server.on("activity/worldBossNPCInfo", {.val = Value::record()});
  open(Activities, "WorldBoss");
  EXPECT_TRUE(c.isVisible("triesLeft"));
  EXPECT_EQ(c.errors(), "");
}

}  // namespace
}  // namespace club::worldBoss
