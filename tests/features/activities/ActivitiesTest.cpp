// The activities as a manager finds them, against the trial server.
#include "game/Screens.h"
#include "game/account/PlayerInfoModel.h"
#include "support/ClubTest.h"

namespace club {
namespace {

struct ActivitiesTest : ClubTest {
  void spend(double diamonds) {
    club.pay("d", diamonds);
    PlayerInfoModel().setDiamond(club.info["d"].num());
    settle();
  }
};

TEST_F(ActivitiesTest, WhatWasEarnedIsClaimedOnceAndFollowsWhatIsSpent) {
  open(Activities, "CumulativeConsumeSelf");
  EXPECT_EQ(c.text("rewards/0/text"), "0/100") << c.tree();
  EXPECT_FALSE(c.shown("rewards/0/rewardBtn"));
  EXPECT_EQ(c.text("content/time").substr(0, 11), "Time left: ");

  spend(120);
  EXPECT_EQ(c.text("rewards/0/text"), "120/100") << "the page follows";
  const double had = PlayerInfoModel().getMoney();
  tap("rewards/0/rewardBtn");
  tap("mask");
  EXPECT_EQ(PlayerInfoModel().getMoney(), had + 50'000);
  EXPECT_EQ(club.info["m"], had + 50'000);
  EXPECT_TRUE(c.shown("rewards/0/finishIcon"));
  EXPECT_FALSE(c.shown("rewards/1/finishIcon"));
}

TEST_F(ActivitiesTest, AnActivityOpensByItsNameOrWhereThePlayerWasLast) {
  open(Activities);
  EXPECT_TRUE(c.shown("tabs/0/selected"));
  EXPECT_EQ(c.text("tabs/0/label"), "Sign In");
  EXPECT_EQ(asked("activity/read"), 0) << "the calendar is no news";
  std::string tab = "tabs/0";
  for (int i = 1; c.text(tab + "/label") != "Spending Week"; ++i) tab = "tabs/" + std::to_string(i);
  tap(tab + "/btnClick");
  EXPECT_EQ(c.text("rewards/0/text"), "Diamonds spent: 50 0/50");
  EXPECT_EQ(sent("activity/read"), (Value{{"type", "SerialConsume"}, {"id", 1}}));
  EXPECT_FALSE(c.shown(tab + "/redPoint"));
  c.back();
  settle();
  open(Activities);
  EXPECT_TRUE(c.shown(tab + "/selected"));
  EXPECT_EQ(asked("activity/read"), 1) << "it has been seen";
}

}  // namespace
}  // namespace club
