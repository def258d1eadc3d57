#include "features/home/HomeScreen.h"
#include "features/home/ModePanel.h"

namespace club::home {
namespace {

struct ModePanelTest : HomeScreen {
  std::shared_ptr<ModePanel> modes;
  explicit ModePanelTest(int managerLevel = 8) : HomeScreen(managerLevel) {
    applyAccount(club.reply());
    modes = c.open<ModePanel>();
    modes->showModes({.challenge = 90'061, .crusade = 60});
    c.frames();
  }
};

TEST_F(ModePanelTest, LockedModesShowTheirRequiredLevel) {
  EXPECT_EQ(c.text("btnTrain/lockText"), "Level 12");
  EXPECT_FALSE(c.isVisible("btnLeague/lock"));
  EXPECT_EQ(c.text("leagueLevelText"), "CLASS\n<size=23>0</size>");
  c.tap("btnTrain");
  EXPECT_EQ(c.toast(), "Training Base unlocks at squad level 12.");
}

TEST_F(ModePanelTest, TheEffectsOfAllModesDisappearAndReturnTogether) {
  for (const bool isVisible : {false, true}) {
    modes->showEffects(isVisible);
    for (const char* effect :
         {"btnStroy/effect", "btnLeague/effect", "btnTrain/effect", "btnGuild/effect", "btnCourt/effect"})
      EXPECT_EQ(c.isVisible(effect), isVisible) << effect;
  }
}

TEST_F(ModePanelTest, TheModePanelSlidesAwayBeforeAScreenOpens) {
  bool left = false;
  modes->moveOut = [&left]() -> Task<> {
    co_await seconds(1);
    left = true;
  };
  c.tap("btnLeague");
  EXPECT_FALSE(left);
  EXPECT_EQ(requestCount("league/index"), 0);
  c.seconds(1.5);
  EXPECT_TRUE(left);
  EXPECT_EQ(requestCount("league/index"), 1);
}

TEST_F(ModePanelTest, TheModePanelAlternatesBetweenTimeLimitedModes) {
  EXPECT_TRUE(c.isVisible("timeLimitChallenge"));
  EXPECT_FALSE(c.isVisible("crusade"));
  EXPECT_EQ(c.text("questLimitLeftTime"), "Time left: 1d 1h 1m");
  c.seconds(4);
  EXPECT_FALSE(c.isVisible("timeLimitChallenge"));
  EXPECT_TRUE(c.isVisible("crusade"));
}

}  // namespace
}  // namespace club::home
