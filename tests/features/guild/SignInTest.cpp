#include "features/guild/GuildTest.h"
#include "features/guild/Pages.h"
#include "game/Screens.h"
#include "game/account/PlayerInfoModel.h"
#include "libs/Durations.h"
#include "support/Asked.h"
#include "trial/guild/Guilds.h"

namespace club::guild {
namespace {

struct GuildSignInTest : GuildTest {
  GuildSignInTest() { joinGuild(club, 2); }  // in a guild of twenty, eleven members are above the player
  void begin() {
    visit(EnterGuild);
    tap("btnSign");
  }
  void expectItOpensInTheChat() {
    constexpr int guildChannel = 2;
    const double money = PlayerInfoModel().getMoney(), diamonds = PlayerInfoModel().getDiamond();
    open(Chat, guildChannel);
    c.seconds(1);
    tap("messages/1/contentClick");  // below an existing message
    tap("btnOpen");
    c.seconds(2);
    EXPECT_GT(PlayerInfoModel().getMoney() + PlayerInfoModel().getDiamond(), money + diamonds) << c.tree();
    expectAccount();
  }
  void expectAccount() {
    for (const char* held : {"d", "m", "gh", "fp"})
      EXPECT_EQ(PlayerInfoModel().data[held], club.info[held]) << held;
  }
};

TEST_F(GuildSignInTest, EachSignInIsChargedAndRewardedOnlyOnce) {
  for (const auto& [button, mark] :
       {std::pair{"btnMoneySign", "moneySigned"}, {"btnDiamondSign", "diamondSigned"}}) {
    begin();
    server.once("guild/sign", {.fault = ConnectionFault::ReplyLost});
    tap(button);
    tap("button1");
    c.errors();
    expectAccount();
    dialogs().closeScreenDialogs();
    waitUntilIdle();
    EXPECT_TRUE(c.isVisible(mark)) << c.tree();
    EXPECT_FALSE(c.isVisible("btnMoneySign"));
    EXPECT_FALSE(c.isVisible("btnDiamondSign"));
    c.back();
    waitUntilIdle();
    EXPECT_EQ(c.text("contribute"), guildOf(club)["cumulativeTotal"].text())
        << "the guild's screen must be up to date at once";
    c.host().runFrame(secondsPerDay);
  }
}

TEST_F(GuildSignInTest, EarnedRedPacketsCanBeOpenedInChat) {
  begin();
  EXPECT_TRUE(c.isVisible("packet1/ready")) << c.tree();
  EXPECT_FALSE(c.isVisible("packet5/reached"));
  tap("packet5");
  EXPECT_EQ(requestCount("guild/sendRedEnvelope"), 0);
  tap("packet1");
  EXPECT_EQ(c.toast(), "Red packet sent. Open it in the chat!");
  EXPECT_FALSE(c.isVisible("packet1/ready"));
  expectItOpensInTheChat();
}

TEST_F(GuildSignInTest, RedPacketsUnlockAfterEnoughSignIns) {
  for (const auto& [signedIn, isReached] : {std::pair{14, false}, {15, true}}) {
    server.on("guild/signInfo", {.val = {{"selfSign", 1}, {"progress", signedIn}}});
    open(GuildSignIn);
    EXPECT_EQ(c.isVisible("packet2/reached"), isReached) << c.text("packet2/signNumber");
  }
}

TEST_F(GuildSignInTest, RedPacketsFromTheBagCanBeOpenedInChat) {
  club.give({{"redPacket", makeItemList(5003)}});
  ask(server, "guild/sendRedEnvelope", {{"id", 5003}, {"type", "itemRedPacket"}, {"title", "Well played"}});
  expectItOpensInTheChat();
  EXPECT_EQ(c.text("packetArea2/contentTxt"), "Well played") << c.tree();
}

TEST_F(GuildSignInTest, ADiamondSignInRequiresEnoughDiamonds) {
  club.info.set("d", 29);
  logInAgain();
  begin();
  tap("btnDiamondSign");
  EXPECT_EQ(c.text("content"), "You don't have enough diamonds. Buy more now?");
  EXPECT_EQ(requestCount("guild/sign"), 0);
}

TEST_F(GuildSignInTest, TheSignInPageLinksToTheGuildsLog) {
  begin();
  tap("btnLog");
  EXPECT_EQ(scenes().curSceneInfo()->path, GuildLog.path);
  c.back();
  waitUntilIdle();
  EXPECT_EQ(c.text("memberNum"), "/" + std::to_string(guildOf(club)["members"].size()));
}

TEST_F(GuildSignInTest, RedPacketsAreHiddenIfTheSignInPageFailsToLoad) {
  server.once("guild/signInfo", {.val = "busy", .code = 9});
  begin();
  tap("button2");
  EXPECT_FALSE(c.isVisible("packet1"));
  EXPECT_FALSE(c.isVisible("moneySigned") || c.isVisible("diamondSigned"))
      << "the server hasn't said that the player signed in";
}

TEST_F(GuildSignInTest, TheScreenShowsZeroSignInsAfterAnEmptyReply) {
  server.on("guild/signInfo", {});
  begin();
  EXPECT_EQ(c.text("signNum"), "0");
}

}  // namespace
}  // namespace club::guild
