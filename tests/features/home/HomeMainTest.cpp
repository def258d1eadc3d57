#include "features/home/HomeScreen.h"
#include "features/login/LoginSession.h"
#include "game/card/PowerCounter.h"
#include "game/team/PlayerTeamsModel.h"
#include "support/Publisher.h"

namespace club {
namespace {

struct HomeMainTest : HomeScreen {
  HomeMainTest() : HomeScreen(20, {.openUrl = [](const std::string&) {}}) {}
};

TEST_F(HomeMainTest, TheBackKeyDoesNotLeaveTheHomeScreen) {
  open();
  EXPECT_FALSE(c.back());
  EXPECT_EQ(scenes().curSceneInfo()->path, Home.path);
}

TEST_F(HomeMainTest, EventButtonsAppearOnlyDuringTheirEvents) {
  stored::IsSharingEnabled.set(true);
  server.on("player/homeEvent", {.val = {{"sp", 77}, {"bcShow", true}, {"share", 0}}, .delay = 1});
  open();
  EXPECT_FALSE(c.isVisible("btnCarnival"));
  c.seconds(1.5);
  EXPECT_TRUE(c.isVisible("btnCarnival"));
  EXPECT_TRUE(c.isVisible("btnShare"));
  EXPECT_TRUE(c.isVisible("shareInfo"));
  EXPECT_EQ(stored::PlayerInfo.get()["sp"], 77);

  server.on("player/homeEvent", {.val = {{"sp", 77}, {"share", 1}}});
  send(CarnivalRedPoint_RefreshHomeEvent);
  c.frames(5);
  EXPECT_FALSE(c.isVisible("btnCarnival"));
  EXPECT_FALSE(c.isVisible("shareInfo"));
  EXPECT_EQ(requestCount("player/homeEvent"), 2);
}

TEST_F(HomeMainTest, AFreeDrawPutsARedDotOnTheShop) {
  for (const int free : {0, 1}) {
    server.pushWithEveryReply({{"freeGacha", free}});
    open();
    EXPECT_EQ(c.isVisible("storeRedPoint"), free == 1);
  }
}

TEST_F(HomeMainTest, ButtonsStayEvenlySpacedWhenAnotherAppears) {
  const auto places = [&] {
    std::vector<double> x;
    for (const char* name : {"btnChat", "btnGuild", "btnFriends", "btnShowGirl"})
      if (c.isVisible(name)) x.push_back(c.find(name)->position.x);
    return x;
  };
  const Value contact = {{"GsSetting", {{"enable", 1}, {"singlePayAmount", 98}, {"QQ", 12345}}},
                         {"player", {{"GsState", 1}}}};
  server.on("player/getGsSetting", {.val = contact, .delay = 1});
  open();
  EXPECT_THAT(places(), testing::ElementsAre(255, 0, -255));
  c.seconds(1.5);
  EXPECT_THAT(places(), testing::ElementsAre(306, 102, -102, -306));
}

TEST_F(HomeMainTest, TheHomeScreenShowsTheConstructionCountdown) {
  const Value build = {{"list", {{"Stadium", {{"lvl", 1}}}}},
                       {"cd", {{"type", "Scout"}, {"lastTime", 3725.5}}}};
  server.on("player/homeEvent", {.val = {{"build", build}}});
  open();
  EXPECT_EQ(c.text("courtTime"), "01:02:06");
  server.on("player/homeEvent", {.code = 1});
  for (int i = 0; i < 2; ++i) send(CarnivalRedPoint_RefreshHomeEvent);  // must not speed up the countdown
  c.seconds(3);
  EXPECT_EQ(c.text("courtTime"), "01:02:03");
  c.seconds(3725);
  EXPECT_FALSE(c.isVisible("courtBuilding"));
  EXPECT_TRUE(c.isVisible("courtCanUp")) << "there is more to build";
}

using TerminalHomeTest = HomeScreen;

TEST_F(TerminalHomeTest, VipSupportIsHiddenWithoutAWebBrowser) {
  server.on("player/getGsSetting", {.val = {{"GsSetting", {{"enable", 1}}}, {"player", {{"GsState", 1}}}}});
  open();
  EXPECT_FALSE(c.isVisible("btnShowGirl"));
}

TEST_F(HomeMainTest, ThePlayerCanContactVipSupportOnlyAfterTheRequiredPayment) {
  const Value setting = {{"enable", 1}, {"singlePayAmount", 98}, {"QQ", 12345}, {"url", "https://help.test"}};
  server.on("player/getGsSetting", {.val = {{"GsSetting", setting}, {"player", {{"GsState", 1}}}}});
  open();
  c.tap("btnShowGirl");
  EXPECT_EQ(c.text("priceText"), "98");
  EXPECT_FALSE(c.isVisible("contactBtn"));

  server.on("player/getGsSetting", {.val = {{"GsSetting", setting}, {"player", {{"GsState", 2}}}}});
  send(Event<>{"Charge_Success"});
  c.frames(5);
  EXPECT_EQ(c.text("qqText"), "12345");
  EXPECT_FALSE(c.isVisible("chargeBtn"));
}

TEST_F(HomeMainTest, ServerNotificationsPutRedDotsOnTheMatchingButtons) {
  const auto lit = [&](const Value& pushed) {
    server.pushWithEveryReply(pushed);
    send(CarnivalRedPoint_RefreshHomeEvent);
    c.frames(5);
    std::string dots;
    for (const char* dot : {"start", "chat", "guild", "friends", "store", "email", "activity", "more"})
      if (c.isVisible(dot + std::string("RedPoint"))) dots += dot + std::string(" ");
    return dots;
  };
  open();
  EXPECT_EQ(lit({{"friend", 1}}), "friends ");
  EXPECT_EQ(lit({{"ladderRecord", 1}}), "start ");
  EXPECT_EQ(lit({{"transport", 1}}), "start ");
  EXPECT_EQ(lit({{"transportLog", 1}, {"arenaZone", 1}}), "") << "the hub marks these modes";
  EXPECT_EQ(lit({{"msgGuild", 1}}), "chat guild ");
  EXPECT_EQ(lit({{"guildRequest", 1}}), "guild ");
  EXPECT_EQ(lit({{"email", 1}, {"medal", 2}}), "email more ");
  EXPECT_EQ(lit({{"lotteryStake", 1}}), "activity ");
  EXPECT_EQ(lit({{"activity", {{"FirstPay", 1}, {"Sign", {{"2", 0}}}}}}), "activity ");
  EXPECT_EQ(lit({{"activity", {{"FirstPay", -2}}}}), "activity ");
  EXPECT_EQ(lit({{"activity", {{"FirstPay", 1}, {"Unknown", 0}}}}), "");
  for (const char* draw : {"GachaSpecial", "GachaSpecialSelf"})
    EXPECT_EQ(lit({{"activity", {{draw, {{"1", 5}}}}}}), "store ");
}

TEST_F(HomeMainTest, TheHomeScreenShowsTheStartersOnThePitch) {
  open();
  const auto& cards = c.find("startersArea")->children();
  ASSERT_EQ(cards.size(), 11);
  const Node &attacker = *cards.front(), &goalkeeper = *cards.back();
  EXPECT_LT(goalkeeper.position.x, attacker.position.x) << "the team attacks to the right";
  EXPECT_NEAR(goalkeeper.position.y, 0, 100);
  const double power = PlayerTeamsModel().getTotalPower();
  EXPECT_GT(power, 0);
  EXPECT_EQ(dynamic_cast<PowerCounter&>(*c.find("startersArea")->parent()->find("powerParent")).power(),
            power);
  c.tap("startersArea/3");
  EXPECT_EQ(scenes().curSceneInfo()->path, CardDetail.path);
}

struct WithPublisher {
  Publisher publisher;
  HostOptions options() {
    HostOptions options;
    options.handleNativeEvent = publisher.side();
    return options;
  }
};
struct HomeAndPublisher : WithPublisher, HomeScreen {
  HomeAndPublisher() : HomeScreen(20, options()) {}
};

TEST_F(HomeAndPublisher, TheHomeScreenLinksToThePublishersGiftPage) {
  login::loginSession().isQQ = true;
  login::loginSession().openId = "Ann";
  server.on("qq/giftInfo", {.val = {{"url", "https://gifts.test"}}});
  open();
  EXPECT_EQ(publisher.last("SetOnBackType")[0], "exit");
  c.tap("qqVip");
  EXPECT_EQ(lastRequest("qq/giftInfo")["openid"], "Ann");
  EXPECT_EQ(publisher.last("SDK_OpenWebView")[0], "https://gifts.test");
  scenes().push("ui/controllers/formation/FormationPageCtrl");
  c.frames(3);
  EXPECT_EQ(publisher.last("SetOnBackType")[0], "common");
  EXPECT_EQ(publisher.asked.back(), "ExitHomeScene");
}

struct Beginner : HomeScreen {
  Beginner() : HomeScreen(9) {}
};

TEST_F(Beginner, LockedFeaturesShowTheirRequiredLevel) {
  server.on("player/homeEvent", {.val = {{"build", {{"list", {{"Stadium", {{"lvl", 1}}}}}}}}});
  open();
  EXPECT_TRUE(c.isVisible("courtNormal")) << "he can't build yet";
  EXPECT_TRUE(c.isVisible("startGuideArrow"));
  c.tap("btnCourt");
  EXPECT_EQ(c.toast(), "Unlocks at squad level 10.");
  c.tap("btnGuild");
  EXPECT_EQ(c.toast(), "Unlocks at squad level 20.");
  EXPECT_EQ(requestCount("guild/index"), 0);
  stored::FeatureStates.set({{"opened", true}, {"content", {{"building", 1}, {"league", 1}}}});
  c.tap("btnCourt");
  EXPECT_EQ(lastRequest("player/setEnterSenceList")["scene"], "building")
      << "the server must learn that the feature was opened";
}

}  // namespace
}  // namespace club
