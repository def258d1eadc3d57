#include "features/home/HomeScreen.h"
#include "game/account/PlayerInfoModel.h"

namespace club {
namespace {

struct BuyEnergyTest : HomeScreen {
  void offer(int bought, int vip = 0, bool hidesEvent = false) {
    club.info["vip"].set("lvl", vip);
    server.on("user/getSPInfo",
              {.val = {{"cnt", bought}, {"totalCnt", 10}, {"cost", 50}, {"rewardActivity", true}}});
    open();
    go(BuyEnergy, hidesEvent);
    c.seconds(0.5);
  }
};

TEST_F(BuyEnergyTest, APurchaseUpdatesThePriceAndTheRecoveryTime) {
  server.on("user/spRecover", {.val = {{"sp", 100}, {"next", 30}, {"full", 600.9}}});
  offer(3);
  EXPECT_EQ(c.text("countText"), "Purchases left today: 7/10");
  EXPECT_EQ(c.text("costDiamondText"), " x 50");
  EXPECT_TRUE(c.isVisible("activity"));
  EXPECT_EQ(c.text("allSpRecoverTime"), "Energy full in 00:10:00");
  c.seconds(60);
  EXPECT_EQ(c.text("allSpRecoverTime"), "Energy full in 00:09:30")
      << "must count down only until the next energy point";

  server.on("user/buySP", {.val = {{"cost", {{"type", "d"}, {"num", 50}, {"curr_num", 1150}}},
                                   {"sp", {{"curr_num", 160}}},
                                   {"info", {{"cnt", 4}, {"totalCnt", 10}, {"cost", 80}}}}});
  server.on("user/spRecover", {.val = {{"sp", 160}, {"next", 30}, {"full", 120}}});
  c.tap("buyButton");
  c.seconds(0.5);
  EXPECT_EQ(c.text("allSpRecoverTime").substr(0, 20), "Energy full in 00:01")
      << "most of the energy has been bought";
  EXPECT_EQ(PlayerInfoModel().getDiamond(), 1150);
  EXPECT_EQ(PlayerInfoModel().getEnergy(), 160);
  EXPECT_EQ(c.text("costDiamondText"), " x 80");
  EXPECT_EQ(c.toast(), "Energy restored: +60");

  server.on("user/spRecover", {.val = {{"sp", 220}, {"next", 0}, {"full", 0}}});
  PlayerInfoModel().addEnergy(60);  // energy from a gift
  c.seconds(0.5);
  EXPECT_FALSE(c.isVisible("allSpRecoverTime")) << "there is nothing left to wait for";
}

TEST_F(BuyEnergyTest, APlayerWithNoPurchasesLeftIsOfferedAHigherVipLevel) {
  offer(10, 13, true);
  EXPECT_TRUE(c.isVisible("goVIPBtn"));
  EXPECT_FALSE(c.isVisible("buyButton"));
  EXPECT_FALSE(c.isVisible("activity")) << "the player comes from that event";
}

TEST_F(BuyEnergyTest, APlayerAtTheTopVipLevelIsNotOfferedAHigherOne) {
  offer(10, 14);
  EXPECT_EQ(c.text("countText"), "You can't buy any more energy today.");
  EXPECT_EQ(c.text("costDiamondText"), "x0");
  EXPECT_FALSE(c.isVisible("goVIPBtn")) << "there is no higher level";
  c.tap("buyButton");
  EXPECT_EQ(requestCount("user/buySP"), 0);
}

// The dialog is open on two screens, and the player returns to the first.
TEST_F(BuyEnergyTest, APurchaseUpdatesThePriceInEveryOpenEnergyDialog) {
  server.on("user/buySP", {.val = {{"cost", {{"type", "d"}, {"num", 50}, {"curr_num", 1150}}},
                                   {"sp", {{"curr_num", 160}}},
                                   {"info", {{"cnt", 4}, {"totalCnt", 10}, {"cost", 80}}}}});
  offer(3);
  go(BuyEnergy);
  c.seconds(1);
  c.tap("buyButton");
  c.seconds(1);
  c.tap("closeBtn");
  c.seconds(1);
  EXPECT_EQ(c.text("costDiamondText"), " x 80") << c.tree();
  EXPECT_EQ(requestCount("user/buySP"), 1);
}

// The player touches his energy, the reply is late, and he opens his mail.
TEST_F(BuyEnergyTest, ADialogThatLoadsSlowlyDoesNotCoverANewerOne) {
  server.on("user/getSPInfo", {.val = {{"totalCnt", 10}, {"cost", 50}}, .delay = 2});
  open();
  go(BuyEnergy);
  c.seconds(0.5);
  go(Mail);
  c.seconds(1);
  const auto mail = dialogs().topDialog();
  ASSERT_TRUE(mail);
  c.seconds(2);
  EXPECT_EQ(dialogs().topDialog(), mail) << c.tree();
}

TEST_F(BuyEnergyTest, TappingBuyInAClosingDialogDoesNothing) {
  offer(3);
  c.tapNow("closeBtn");
  c.tapNow("buyButton");
  c.seconds(1);
  EXPECT_EQ(requestCount("user/buySP"), 0);
}

}  // namespace
}  // namespace club
