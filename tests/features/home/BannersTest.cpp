#include "features/home/HomeScreen.h"
#include "tessel/BaseCtrl.h"
#include "tessel/NewDay.h"

namespace club {
namespace {

// Replaces the screen of the draws, which a banner can open.
struct DrawsView : View {
  Ui<Text> page{this, "page"};
};
struct DrawsCtrl : CtrlOf<DrawsView> {
  void refresh() override { view->page->set(args[0]); }
};
SCREEN(Draws, DrawsCtrl, "Assets/Test/Draws.prefab", "test_draws");

struct BannersTest : HomeScreen {
  BannersTest() : HomeScreen(20, {.flags = {"test_draws"}}) {}

  Value first = {{"type", "Sale"}, {"id", 1}, {"bannerJump", "Activity"}, {"bannerTip", "0"}},
        second = {{"type", "Draw"}, {"id", 1}, {"bannerJump", "Gacha"}, {"bannerTip", "New!"}},
        third = {{"type", "Cup"}, {"id", 1}};

  void offer(const Value& banners) { server.on("player/homeEvent", {.val = {{"bannerNote", banners}}}); }
  std::string selected() const {
    for (const auto& sign : c.find("bannerSignContent")->children())
      if (sign->find("selected")->isShown()) return sign->objectName;
    return "none";
  }
};

TEST_F(BannersTest, UpdatingTheBannersDoesNotReplaceTheVisibleOne) {
  open();
  EXPECT_FALSE(c.isVisible("banners"));
  offer(Value::list({first, second, third}));
  send(CarnivalRedPoint_RefreshHomeEvent);
  c.frames(5);
  EXPECT_EQ(selected(), "0");
  EXPECT_FALSE(c.isVisible("scroll/0/bannerTips"));
  c.seconds(5.5);
  EXPECT_EQ(selected(), "1");
  EXPECT_EQ(c.text("scroll/1/bannerTips"), "New!");

  offer(Value::list({second, third}));
  send(CarnivalRedPoint_RefreshHomeEvent);
  c.frames(5);
  EXPECT_EQ(selected(), "0") << "must keep showing the same banner";
  c.seconds(5.5);
  EXPECT_EQ(selected(), "1");
  c.seconds(5.5);
  EXPECT_EQ(selected(), "0");

  c.tap("scroll/0");
  EXPECT_EQ(c.text("page"), "A1") << "the first draw, as the banner names none";
}

TEST_F(BannersTest, BannersOfEndedEventsDisappearWhenANewDayBegins) {
  offer(Value::list({first}));
  open();
  EXPECT_TRUE(c.isVisible("banners"));
  offer(Value::list());
  send(NewDay);
  c.frames(5);
  EXPECT_FALSE(c.isVisible("banners"));
}

TEST_F(BannersTest, BannersSentAsARecordInsteadOfAListAreAccepted) {
  open();
  offer({{"1", first}, {"2", second}, {"3", "x"}});
  send(CarnivalRedPoint_RefreshHomeEvent);
  c.frames(5);
  EXPECT_EQ(selected(), "0");
  c.seconds(5.5);
  EXPECT_EQ(selected(), "1");
  c.seconds(5.5);
  EXPECT_EQ(selected(), "0");
}

TEST_F(BannersTest, TheSignInCalendarOpensIfTodaysRewardIsUncollected) {
  const Value calendar = {{"type", "Sign"}, {"lastDay", 3}, {"sign", {{"4", {{"contents", {{"m", 500}}}}}}}};
  server.on("player/homeEvent", {.val = {{"signNote", Value::list({calendar})}}});
  open();
  EXPECT_EQ(scenes().getTopCtrl()->path, "ui/controllers/loginPlate/SignPlateCtrl");
}

// The calendar waits for the new day's quests.
TEST_F(BannersTest, TheSignInCalendarOpensOnANewDay) {
  open();
  const Value calendar = {{"type", "Sign"}, {"lastDay", 3}, {"sign", {{"4", {{"contents", {{"m", 500}}}}}}}};
  server.on("player/homeEvent", {.val = {{"signNote", Value::list({calendar})}}});
  server.pushWithEveryReply({{"spanDay", 1}});
  send(CarnivalRedPoint_RefreshHomeEvent);
  c.seconds(2);
  EXPECT_EQ(lastRequest("quest/info").isRecord(), true);
  EXPECT_EQ(scenes().getTopCtrl()->path, "ui/controllers/loginPlate/SignPlateCtrl");
}

TEST_F(BannersTest, BannersKeepRotatingEvenIfTwoHaveTheSameType) {
  const Value draw = {{"type", "Draw"}, {"bannerJump", "Gacha"}, {"jumpPosition", "A1"}},
              otherDraw = {{"type", "Draw"}, {"bannerJump", "Gacha"}, {"jumpPosition", "C1"}},
              cup = {{"type", "Cup"}, {"bannerTip", "The cup is on!"}};
  server.on("player/homeEvent", {.val = {{"bannerNote", Value::list({draw, otherDraw, cup})}}});
  open();
  c.seconds(11);
  EXPECT_TRUE(c.isVisible("bannerSignContent/2/selected"));
}

}  // namespace
}  // namespace club
