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

TEST_F(LuckyDrawTest, AMissingResultCountsAsNoPrize) {
  EXPECT_EQ(resultWith(Value::record()), "You didn't win anything this time.") << c.tree();
}

}  // namespace
}  // namespace club::luckyDraw
