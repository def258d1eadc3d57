#include "features/home/HomeScreen.h"
#include "game/Screens.h"
#include "support/Asked.h"

namespace club {
namespace {

struct PlayModesTest : HomeScreen {
  explicit PlayModesTest(int managerLevel = 70) : HomeScreen(managerLevel) {}
  void openHub() {
    open();
    c.tap("btnStart");
  }
  void tapPeak(const Value& answer) {
    server.on("peak/checkOpen", {.val = answer});
    openHub();
    c.tap("peakBoxView/enterBtn");
  }
};

TEST_F(PlayModesTest, ModesThatNeedAttentionHaveARedDot) {
  server.pushWithEveryReply({{"arenaZone", 3}, {"transport", 1}});
  stored::FeatureStates.set({{"opened", true}, {"content", {{"littleGame", 1}, {"league", 1}}}});
  openHub();
  EXPECT_TRUE(c.isVisible("arenaBoxViewRedPoint"));
  EXPECT_TRUE(c.isVisible("transfortBoxViewRedPoint"));
  EXPECT_TRUE(c.isVisible("trainBoxViewRedPoint")) << "new";
  EXPECT_FALSE(c.isVisible("leagueBoxViewRedPoint")) << "nothing waits there, though it is new";
}

TEST_F(PlayModesTest, AClosedFinalDuelShowsItsOpeningTime) {
  tapPeak({{"nextTime", -1}});  // some servers leave out `open`
  EXPECT_EQ(c.toast(), "The Final Duel hasn't started on this server yet.");
  c.seconds(5);
  tapPeak({{"open", 0}, {"nextTime", 1'700'000'000}});
  EXPECT_THAT(c.toast(), testing::ContainsRegex("^The Final Duel opens on 2023/11/1[45]\\.$"));
  c.seconds(5);
  GameServer open;
  club.serve(open);
  server.on("peak/info", {.val = ask(open, "peak/info").val});
  tapPeak({{"open", 1}});
  EXPECT_EQ(scenes().curSceneInfo()->path, PeakSeries.path);
}

TEST_F(PlayModesTest, TheBackKeyReturnsFromAModeToTheHomeScreen) {
  openHub();
  c.tap("questBoxView/enterBtn");
  EXPECT_EQ(scenes().getTopCtrl()->path, "ui/controllers/quest/QuestPageCtrl");
  c.back();
  c.seconds(1);
  EXPECT_EQ(scenes().getTopCtrl()->path, Home.path);
}

TEST_F(PlayModesTest, ClosingTheListOfModesReturnsToTheHomeScreen) {
  openHub();
  scenes().getTopCtrl()->close();
  c.seconds(1);
  EXPECT_EQ(scenes().getTopCtrl()->path, Home.path);
}

struct NewManager : PlayModesTest {
  NewManager() : PlayModesTest(9) {}
};

TEST_F(NewManager, LockedModesCannotBeOpened) {
  openHub();
  EXPECT_TRUE(c.isVisible("guideArrow"));
  c.tap("arenaBoxView/enterBtn");
  EXPECT_EQ(scenes().getTopCtrl()->path, PlayModes.path);
}

}  // namespace
}  // namespace club
