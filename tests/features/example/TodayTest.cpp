#include "features/example/Offers.h"
#include "game/account/Stock.h"
#include "support/ClubTest.h"

namespace club::offers {
namespace {

struct TodayTest : ClubTest {
  TodayTest() : ClubTest({.level = 20}) { open(Today); }

  static double tickets() { return ItemsMapModel.getNum(2); }
};

TEST_F(TodayTest, ConfirmingAPurchaseBuysTheOffer) {
  const double had = money(), ticketsBefore = tickets();
  EXPECT_EQ(c.text("offers/3/price"), "12,503") << c.tree();
  tap("offers/3/btnBuy");
  tap("button2");
  EXPECT_EQ(money(), had - 12'503);
  EXPECT_EQ(tickets(), ticketsBefore + 1);
  c.back();  // closes the reward
  waitUntilIdle();
  EXPECT_TRUE(c.isVisible("offers/3/sold"));
}

TEST_F(TodayTest, APurchaseSucceedsDespiteALostReplyAndAClosedScreen) {
  const double had = money(), ticketsBefore = tickets();
  server.once("offers/buy", {.fault = ConnectionFault::ReplyLost});
  tap("offers/3/btnBuy");
  tap("button2");
  scenes().back();
  waitUntilIdle();
  tap("button1");  // sends the request again
  EXPECT_EQ(money(), had - 12'503);
  EXPECT_EQ(tickets(), ticketsBefore + 1);
}

TEST_F(TodayTest, ACancelledPurchaseLeavesTheOfferAvailable) {
  tap("offers/3/btnBuy");
  c.back();
  EXPECT_EQ(requestCount("offers/buy"), 0);
  EXPECT_FALSE(c.isVisible("offers/3/sold"));
}

TEST_F(TodayTest, TheScrollPositionIsRestoredWhenThePlayerReturns) {
  c.drag("offers/3/name", {0, 1000});
  open(Today);
  scenes().clearSceneCache();
  c.back();
  waitUntilIdle();
  EXPECT_EQ(c.text("offers/10/price"), "12,510") << c.tree();
}

TEST_F(TodayTest, TheRemainingTimeCountsDown) {
  const std::string before = c.text("timeLeft");
  c.seconds(2);
  EXPECT_NE(c.text("timeLeft"), before);
}

}  // namespace
}  // namespace club::offers
