#include "game/Screens.h"
#include "game/account/PlayerInfoModel.h"
#include "support/Asked.h"
#include "support/ClubTest.h"

namespace club {
namespace {

struct MailTest : ClubTest {
  double had = diamonds();
};

TEST_F(MailTest, AMessagesRewardCanBeCollectedOnlyOnce) {
  open(Mail);
  EXPECT_FALSE(c.isVisible("empty"));
  EXPECT_FALSE(c.isVisible("mails/0/rewards"));
  EXPECT_EQ(c.text("mails/1/rewards/strip/0/text"), "x 20") << c.tree();
  tap("mails/0/btnOpen");
  EXPECT_EQ(c.text("time"), "Storage time in days: 7");
  EXPECT_EQ(c.text("collectText"), "Mark as Read");
  tap("btnCollect");
  EXPECT_TRUE(c.isVisible("mails/0/read"));
  EXPECT_FALSE(c.isVisible("mails/0/btnOpen"));

  tap("mails/1/btnOpen");
  tap("btnCollect");
  EXPECT_EQ(diamonds(), had + 20);
  c.back();
  waitUntilIdle();
  EXPECT_TRUE(c.isVisible("mails/1/received"));

  tap("btnCollectAll");
  EXPECT_EQ(diamonds(), had + 30);
  c.back();
  waitUntilIdle();
  tap("btnCollectAll");
  EXPECT_EQ(requestCount("mail/collectAll"), 1) << "there is nothing left to collect";

  logInAgain();
  EXPECT_EQ(diamonds(), had + 30);
  open(Mail);
  tap("mails/1");
  EXPECT_EQ(c.text("time"), "Storage time in days: 3") << "read mail expires sooner";
  EXPECT_FALSE(c.isVisible("btnCollect"));
}

TEST_F(MailTest, ZeroAmountsAreNotShownAsRewards) {
  server.on("mail/", {.val = Value::list({{{"mid", 1}, {"contents", {{"d", 0}, {"item", Value::list()}}}},
                                          {{"mid", 2}, {"contents", {{"d", 1}}}}})});
  open(Mail);
  EXPECT_FALSE(c.isVisible("mails/0/rewards")) << c.tree();
  EXPECT_TRUE(c.isVisible("mails/1/rewards"));
}

TEST_F(MailTest, AGiftCodeWorksOnlyOnce) {
  EXPECT_EQ(ask(server, "activationCode/exchange", {{"code", "Harbour"}}).refusal, "");
  EXPECT_NE(ask(server, "activationCode/exchange", {{"code", "HARBOUR"}}).refusal, "");
  open(Mail);
  EXPECT_EQ(c.text("mails/3/title"), "Your Gift") << c.tree();
  tap("mails/3/btnOpen");
  tap("btnCollect");
  EXPECT_EQ(diamonds(), had + 50);
}

TEST_F(MailTest, CollectingAllMailShowsTheTotalReward) {
  server.on("mail/collectAll",
            {.val = Value::list(
                 {{{"mid", 2}, {"contents", {{"d", 100}, {"exp", {{"lvl", 20}, {"exp", 7}, {"addExp", 5}}}}}},
                  {{"mid", 9}, {"contents", {{"d", 50}, {"exp", {{"lvl", 20}, {"exp", 12}, {"addExp", 5}}}}}},
                  {{"mid", 1}}})});
  open(Mail);
  tap("btnCollectAll");
  EXPECT_EQ(PlayerInfoModel().getDiamond(), had + 150);
  EXPECT_EQ(PlayerInfoModel().data["exp"], 12);
  EXPECT_EQ(c.text("rewardBox/addNumText"), "x150") << c.tree();
}

TEST_F(MailTest, LeavingTheInboxWhileCollectingDoesNotLoseTheReward) {
  const Value mail = {{"mid", 2}, {"contents", {{"d", 20}}}};
  server.once("mail/collect", {.val = mail, .delay = 2});
  server.once("mail/collectAll", {.val = Value::list({mail}), .delay = 2});
  open(Mail);
  tap("mails/1/btnOpen");
  c.tapNow("btnCollect");
  scenes().change(Home.path);
  c.seconds(3);
  EXPECT_EQ(PlayerInfoModel().getDiamond(), had + 20);
  open(Mail);
  c.tapNow("btnCollectAll");
  scenes().change(Home.path);
  c.seconds(3);
  EXPECT_EQ(PlayerInfoModel().getDiamond(), had + 40);
}

TEST_F(MailTest, RewardsAreGrantedOnlyOnceDespiteALostReply) {
  open(Mail);
  tap("mails/1/btnOpen");
  server.once("mail/collect", {.fault = ConnectionFault::ReplyLost});
  tap("btnCollect");
  tap("button1");  // sends the request again
  EXPECT_EQ(diamonds(), had + 20) << c.tree();
}

}  // namespace
}  // namespace club
