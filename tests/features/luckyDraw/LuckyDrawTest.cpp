#include "game/Screens.h"
#include "libs/Durations.h"
#include "support/ClubTest.h"

namespace club::luckyDraw {
namespace {

struct LuckyDrawTest : ClubTest {
  std::string resultWith(const Value& list) {
    server.on("activity/draw", {.val = {{"draw", Value::record()}, {"list", list}}});
    open(Activities, "LuckyDraw");
    c.host().runFrame(31 * secondsPerMinute);
    waitUntilIdle();
    return c.text("rewardMessage");
  }
};

TEST_F(LuckyDrawTest, PrizesSentAsARecordInsteadOfAListAreAccepted) {
  const Value prizes = {{"1", {{"status", -1}}}, {"2", {{"status", 1}}}, {"3", {{"status", -1}}}};
  EXPECT_EQ(resultWith({{"1", {{"list", prizes}}}}), "You won second prize!") << c.tree();
}

TEST_F(LuckyDrawTest, TheDrawsCountdownStartsOnThePlayersFirstVisit) {
  open(Activities, "Sign");
  c.host().runFrame(secondsPerHour);
  open(Activities, "LuckyDraw");
  for (int touch = 0; touch < 2; ++touch) {
    tap("freeDrawBtn");
    dialogs().closeScreenDialogs();
  }
  EXPECT_EQ(requestCount("activity/joinDraw"), 1);
  const double had = diamonds();
  c.host().runFrame(31 * secondsPerMinute);
  waitUntilIdle();
  tap("partiRewardObj/rewardBtn");
  EXPECT_EQ(diamonds(), had + 30);
}

TEST_F(LuckyDrawTest, ThePageShowsTheLevelRequiredToJoin) {
  for (const auto& [level, hint] : {std::pair{10, "Unlocks at squad level 11"}, {11, ""}}) {
    club.info.set("lvl", level);
    logInAgain();
    open(Activities, "LuckyDraw");
    EXPECT_EQ(c.text("freeDrawBtn/unlockHint"), hint) << c.tree();
    tap("freeDrawBtn");
    EXPECT_EQ(requestCount("activity/joinDraw"), *hint ? 0 : 1);
    dialogs().closeScreenDialogs();
  }
}

TEST_F(LuckyDrawTest, EnteringTheLuckyDrawEarnsAParticipationPrize) {
  open(Activities, "LuckyDraw");
  tap("freeDrawBtn");
  tap("button2");
  EXPECT_EQ(c.text("freeDrawText"), "You have entered the draw.") << c.tree();
  const double had = club.info["d"].num();
  c.seconds(1801);
  EXPECT_TRUE(c.isVisible("rewardIDList"));
  tap("partiRewardObj/rewardBtn");
  EXPECT_EQ(club.info["d"].num(), had + 30);
  EXPECT_EQ(PlayerInfoModel().getDiamond(), had + 30);
  c.back();
  waitUntilIdle();
  EXPECT_TRUE(c.isVisible("partiRewardObj/finishIcon"));
}

TEST_F(LuckyDrawTest, TheLuckyDrawShowsThePrizeWon) {
  const std::pair<int, const char*> cases[] = {{0, "You won first prize!"},
                                               {1, "You won second prize!"},
                                               {2, "You won third prize!"},
                                               {3, ""},  // a prize for taking part
                                               {4, "You didn't win anything this time."}};
  for (const auto& [won, told] : cases) {
    const Value prizes = Value::list();
    for (int prize = 0; prize < 4; ++prize)
      prizes.push({{"subID", prize + 1}, {"status", prize == won ? 0 : -1}});
    server.on("activity/draw", {.val = {{"draw", {{"101", Value::list({{{"name", "Ann"}}})}}},
                                        {"list", {{"1", {{"list", prizes}}}}}}});
    open(Activities, "LuckyDraw");
    c.seconds(1801);
    EXPECT_EQ(c.text("rewardMessage"), told);
    EXPECT_EQ(c.isVisible("partiRewardObj"), won == 3);
    EXPECT_EQ(c.text("remaingShow"), "");
  }
  server.on("activity/draw", {.val = {{"list", Value::record()}}});
  open(Activities, "LuckyDraw");
  c.seconds(62);
  EXPECT_EQ(c.text("remaingShow"), "Nobody entered the draw.");
  tap("freeDrawBtn");
  EXPECT_EQ(requestCount("activity/joinDraw"), 0) << "the draw is already over";
}

TEST_F(LuckyDrawTest, AMissingResultCountsAsNoPrize) {
  EXPECT_EQ(resultWith(Value::record()), "You didn't win anything this time.") << c.tree();
}

}  // namespace
}  // namespace club::luckyDraw
