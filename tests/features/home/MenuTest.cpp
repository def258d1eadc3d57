#include "features/home/HomeScreen.h"
#include "support/Publisher.h"

namespace club {
namespace {

struct MenuTest : HomeScreen {
  using HomeScreen::HomeScreen;
  void openMenu() {
    open();
    c.tap("btnMore");
  }
};

TEST_F(MenuTest, EachMenuEntryOpensItsOwnScreenAndHasItsOwnRedDot) {
  const struct {
    const char *button, *dot, *counter, *screen;
  } entries[] = {{"itemList", "itemRedPoint", "item", Bag.path},
                 {"honorPalace", "honorRedPoint", "honorReward", HonourPalace.path},
                 {"friends", "friendsRedPoint", "friend", Friends.path}};
  for (const auto& entry : entries) {
    const Value counters = Value::record();
    for (const auto& each : entries) counters.set(each.counter, &each == &entry ? 2 : 0);
    server.pushWithEveryReply(counters);
    openMenu();
    for (const auto& each : entries)
      EXPECT_EQ(c.isVisible(each.dot), &each == &entry) << entry.button << ' ' << each.dot;
    EXPECT_FALSE(c.isVisible("medal")) << "from level 70 on";
    c.tap(entry.button);
    EXPECT_EQ(scenes().getTopCtrl()->path, entry.screen);
  }
  openMenu();
  c.tap("videoReplay");
  EXPECT_EQ(scenes().getTopCtrl()->path, VideoReplay.path);
}

TEST_F(MenuTest, TheMenuClosesWhenItOpensAnotherScreen) {
  openMenu();
  c.tap("friends");
  c.back();
  c.seconds(0.5);
  EXPECT_EQ(scenes().getTopCtrl()->path, Home.path);
}

TEST_F(MenuTest, ARefusedGiftCodeCanBeSubmittedAgain) {
  server.once("activationCode/exchange", {.val = "Unknown code", .code = 1});
  openMenu();
  c.tap("activationCode");
  c.type("inputArea", "CLUB-2");
  c.tap("confirmBtn");
  c.tap("button2");
  ASSERT_TRUE(c.isVisible("inputArea"));
  c.tap("confirmBtn");
  EXPECT_EQ(lastRequest("activationCode/exchange")["code"], "CLUB-2");
  EXPECT_EQ(c.toast(), "Code accepted. Check your mail for your reward.");
  EXPECT_EQ(scenes().getTopCtrl()->path, "ui/controllers/home/MenuCtrl") << c.tree();
}

struct MenuOfAnotherEdition : MenuTest {
  MenuOfAnotherEdition() : MenuTest(70, forbidden()) {}
  static HostOptions forbidden() {
    HostOptions options;
    options.nativeEventAnswers = {{"___EVENT__NOT_OPEN_FORBIDDEN", true}};
    return options;
  }
};

TEST_F(MenuOfAnotherEdition, AnEditionCanHideMenuEntries) {
  openMenu();
  EXPECT_TRUE(c.isVisible("notice"));
  EXPECT_TRUE(c.isVisible("rank"));
  EXPECT_FALSE(c.isVisible("activationCode"));
}

TEST(OtherMenu, TheMenuOpensThePublishersRulesAndLegalPages) {
  Publisher publisher;
  HostOptions options;
  options.handleNativeEvent = publisher.side();
  Player c(options);
  c.open("ui/controllers/home/OtherMenuCtrl");
  for (const auto& [button, page] :
       {std::pair{"rules", "/rules"}, {"businessMark", "/business"}, {"moneyLaw", "/moneyLaw"}}) {
    c.tap(button);
    EXPECT_THAT(publisher.last("SDK_OpenWebView")[0].text(), testing::EndsWith(page));
  }
}

}  // namespace
}  // namespace club
