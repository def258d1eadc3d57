#include "game/Screens.h"
#include "game/account/PlayerInfoModel.h"
#include "game/team/PlayerTeamsModel.h"
#include "support/ClubTest.h"
#include "tessel/Dialogs.h"
#include "trial/Matches.h"

namespace club {
namespace {

struct PowerTargetTest : ClubTest {
  PowerTargetTest() {
    open(Home);
    dialogs().closeScreenDialogs();
  }
  void fight(int goals, int against) {
    planResult(club, goals, against);
    tap("challengeBtn");
    c.seconds(1);
    dialogs().closeScreenDialogs();
    waitUntilIdle();
    open(PowerTarget);
  }
};

TEST_F(PowerTargetTest, EachLevelIsRewardedOnlyOnce) {
  const double diamonds = PlayerInfoModel().getDiamond();
  open(PowerTarget);
  EXPECT_EQ(c.text("leftTime").substr(0, 10), "Time left:") << c.tree();
  fight(2, 0);
  EXPECT_TRUE(c.isVisible("tabs/0/RedPoint")) << c.tree();
  EXPECT_TRUE(c.isVisible("challengeBtn")) << "the next level is open";
  tap("tabs/0");
  EXPECT_FALSE(c.isVisible("challengeBtn"));
  server.once("activity/activityTimeLimitChallengeReceiveReward", {.fault = ConnectionFault::ReplyLost});
  tap("receiveBtn");
  tap("button1");  // sends the request again
  c.seconds(1);
  EXPECT_EQ(PlayerInfoModel().getDiamond(), diamonds + 20);
  EXPECT_EQ(club.info["d"].num(), diamonds + 20);
  EXPECT_TRUE(c.isVisible("tabs/0/Finish")) << c.tree();
  tap("mask");
  c.seconds(1);
  EXPECT_FALSE(c.isVisible("receiveBtn"));
}

TEST_F(PowerTargetTest, ADefeatLocksAllLevelsForTenMinutes) {
  open(PowerTarget);
  fight(0, 1);
  EXPECT_EQ(c.text("cooldown").substr(0, 5), "00:09") << c.tree();
  EXPECT_FALSE(c.isVisible("challengeBtn"));
  tap("tabs/1");
  EXPECT_TRUE(c.isVisible("failed"));
  c.host().runFrame(600);
  waitUntilIdle();
  EXPECT_TRUE(c.isVisible("challengeBtn"));
  tap("tabs/0");
  EXPECT_TRUE(c.isVisible("challengeBtn"));
  EXPECT_FALSE(c.isVisible("failed"));
}

TEST_F(PowerTargetTest, ALevelCanBePlayedOnlyIfTheTeamsPowerExceedsItsTarget) {
  const double power = PlayerTeamsModel().getTotalPower();
  const auto level = [](double value, int status) -> Value {
    return {{"subID", 1}, {"value", value}, {"status", status}, {"contents", {{"d", 5}}}};
  };
  const Value levels = Value::list({level(power, -1), level(power - 1, -1), level(1, 1)});
  server.on("activity/activityTimeLimitChallengeInfo",
            {.val = {{"list", {{"list", levels}, {"cd", 0}, {"remainTime", 125}}}}});
  open(PowerTarget);
  EXPECT_EQ(c.text("leftTime"), "Time left: 0d 00h 03m");
  EXPECT_TRUE(c.isVisible("check"));
  EXPECT_FALSE(c.isVisible("challengeBtn"));
  tap("tabs/1");
  EXPECT_TRUE(c.isVisible("challengeBtn"));
  tap("tabs/2");
  EXPECT_TRUE(c.isVisible("finished"));
  server.on("activity/activityTimeLimitChallengeInfo", {.val = {{"list", Value::list()}}});
  dialogs().closeScreenDialogs();
  waitUntilIdle();
  open(PowerTarget);
  EXPECT_EQ(c.toast(), "This event is over.");
}

TEST_F(PowerTargetTest, TheFirstUnfinishedLevelIsSelected) {
  for (const auto& [second, shown] : {std::pair{-1, "20"}, {1, "30"}}) {
    const Value levels = Value::list();
    for (const auto& [power, status] : {std::pair{10, 1}, {20, second}, {30, second}})
      levels.push({{"subID", power}, {"value", power}, {"status", status}});
    server.on("activity/activityTimeLimitChallengeInfo",
              {.val = {{"list", {{"list", levels}, {"cd", 0}, {"remainTime", 99}}}}});
    open(PowerTarget);
    EXPECT_THAT(c.text("powerLimit"), testing::HasSubstr(shown));
    dialogs().closeScreenDialogs();
    waitUntilIdle();
  }
}

TEST_F(PowerTargetTest, EachLevelShowsItsCurrentStatus) {
  const double power = PlayerTeamsModel().getTotalPower(), weaker = power - 1;
  const char* const all[] = {"challengeBtn", "challengeDisabled", "failed", "receiveBtn", "finished"};
  const struct {
    int status;
    double target, cooldown;
    const char* shown;
  } cases[] = {{-1, weaker, 0, "challengeBtn"}, {-1, power, 0, "challengeDisabled"},
               {-1, weaker, 60, "failed"},      {-1, power, 60, "failed"},
               {0, power, 60, "receiveBtn"},    {0, weaker, 0, "receiveBtn"},
               {1, power, 60, "finished"},      {1, weaker, 0, "finished"}};
  for (const auto& [status, target, cooldown, shown] : cases) {
    const Value level = {{"subID", 1}, {"value", target}, {"status", status}};
    server.on("activity/activityTimeLimitChallengeInfo",
              {.val = {{"list", {{"list", Value::list({level})}, {"cd", cooldown}, {"remainTime", 99}}}}});
    open(PowerTarget);
    for (const std::string name : all)
      EXPECT_EQ(c.isVisible(name), name == shown) << name << " for " << shown;
    dialogs().closeScreenDialogs();
    waitUntilIdle();
  }
}

}  // namespace
}  // namespace club
