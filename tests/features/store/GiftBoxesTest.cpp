#include "features/store/Shopping.h"
#include "support/ToldOutside.h"

namespace club::store {
namespace {

struct GiftBoxesTest : Shopping {
  using Shopping::Shopping;

  void tapBox(const std::string& name) {
    for (int index = 0; index < 10; ++index)
      if (const std::string tile = "giftBoxItemList/" + std::to_string(index);
          c.text(tile + "/title") == name)
        return tap(tile);
    ADD_FAILURE() << name << " isn't on the page";
  }
};

TEST_F(GiftBoxesTest, BoxesAreDeliveredOnlyOnceDespiteALostReply) {
  const double money = balanceOf("m");
  open(Shop, "giftBox");
  tapBox("Starter Box");
  buyThoughLost("store/buyGiftBoxByBlackDiamond", "confirmBtn");
  EXPECT_EQ(balanceOf("bkd"), 480);
  EXPECT_EQ(balanceOf("m"), money + 2'000'000);
  EXPECT_EQ(ItemsMapModel.getNum(13001), 1);
  change(Home);
  waitUntilIdle();
  open(Shop, "giftBox");
  tapBox("Transfer Box");
  buyAndLeave("store/buyGiftBoxByBlackDiamond", "confirmBtn");
  EXPECT_EQ(balanceOf("bkd"), 380);
  EXPECT_EQ(ItemsMapModel.getNum(104), 4);
  expectSettled();
}

struct Publisher {
  ToldOutside told;
  Publisher() { told.answers.set("HasTapjoySDK", true); }
};
struct GiftBoxReports : Publisher, GiftBoxesTest {
  GiftBoxReports() : GiftBoxesTest(told.by({})) {}
};

TEST_F(GiftBoxReports, ContainThePriceEvenIfTheServerLeavesOutTheNewBalance) {
  open(Shop, "giftBox");
  tapBox("Starter Box");
  server.once("store/buyGiftBoxByBlackDiamond", {.val = {{"contents", {{"item", makeItemList(104)}}}}});
  tap("confirmBtn");
  EXPECT_THAT(told.lines("Tapjoy_ConsumeBlackDiamond"),
              testing::ElementsAre("Tapjoy_ConsumeBlackDiamond 1 20 "));
}

TEST_F(GiftBoxesTest, AMonthCardCanBeBoughtOnlyOnce) {
  reachVip(8);
  open(Shop, "giftBox");
  tapBox("Supreme Month Card");
  tap("confirmBtn");
  tap("button2");
  EXPECT_EQ(c.toast(), trans("buy_item_success"));
  EXPECT_EQ(balanceOf("bkd"), 380);
  EXPECT_EQ(ItemsMapModel.getNum(20101), 1);
  EXPECT_TRUE(c.isVisible("disableBtn")) << "there is no second one\n" << c.tree();
  expectSettled();
}

TEST_F(GiftBoxesTest, ABoxBoughtWithRealMoneyIsDeliveredOnlyOnce) {
  tables()["PayItem"]["com.pellory.manager.item_fund"].set("type", 1);
  open(Shop, "giftBox");
  tapBox("Transfer Box");
  EXPECT_EQ(c.text("btnTxt"), "¥100");
  buyThoughLost("pay/test", "confirmBtn");
  EXPECT_EQ(ItemsMapModel.getNum(104), 4);
  EXPECT_EQ(balanceOf("bkd"), 500);
  expectSettled();
}

TEST_F(GiftBoxesTest, ANewVipLevelIsAnnouncedAfterTheBoxContents) {
  open(Shop, "giftBox");
  tapBox("Starter Box");
  tap("confirmBtn");
  EXPECT_TRUE(c.isVisible("rewardBox")) << c.tree();
  EXPECT_EQ(PlayerInfoModel().getVipLevel(), club.info["vip"]["lvl"].num());
  while (c.has("rewardBox")) tap("mask");
  c.seconds(1);
  EXPECT_EQ(c.text("vipLevelTxt"), trans("vip_tip_1", club.info["vip"]["lvl"])) << c.tree();
  tap("VIPTip/confirmBtn");
  EXPECT_TRUE(c.isVisible("vipPages")) << c.tree();
}

TEST_F(GiftBoxesTest, BuyingABoxEarnsHonourDiamondsImmediately) {
  reachVip(14);
  have("h", 0);
  open(Shop, "giftBox");
  tapBox("Transfer Box");
  tap("confirmBtn");
  EXPECT_GT(balanceOf("h"), 0);
  expectSettled();
}

TEST_F(GiftBoxesTest, AfterBuyingAClubSetThePlayerCanGoStraightToSettings) {
  open(Shop, "giftBox");
  tapBox("Tavelor Set");
  tap("confirmBtn");
  EXPECT_EQ(c.text("content"), trans("buy_tavelor_success")) << c.tree();
  tap("button2");
  EXPECT_TRUE(c.isVisible("tavelorBtn")) << c.tree();
  EXPECT_EQ(balanceOf("bkd"), 260);
}

TEST_F(GiftBoxesTest, BuyingWithTooFewBlackDiamondsLeadsToTheRechargePage) {
  have("bkd", 19);
  open(Shop, "giftBox", "firstPay");
  tapBox("Starter Box");
  tap("confirmBtn");
  EXPECT_EQ(c.text("content"), trans("store_bkd_not_enough"));
  tap("button2");
  EXPECT_TRUE(c.isVisible("chargeContent")) << c.tree();
  EXPECT_EQ(requestCount("store/buyGiftBoxByBlackDiamond"), 0);
}

TEST_F(GiftBoxesTest, ExpiredBoxesAreHiddenAndSoldOutBoxesComeLast) {
  server.on(
      "store/giftBox",
      {.val = {{"list",
                Value::list(
                    {{{"name", "Over"}, {"order", 1}, {"lastTime", 0}},
                     {{"name", "Sold"}, {"order", 2}, {"limitType", 1}, {"timesLimit", 1}, {"buyCounter", 1}},
                     {{"name", "There"}, {"order", 3}, {"lastTime", 90}}})}}});
  open(Shop, "giftBox");
  EXPECT_EQ(c.text("giftBoxItemList/0/title"), "There") << c.tree();
  EXPECT_EQ(c.text("giftBoxItemList/1/title"), "Sold");
  EXPECT_TRUE(c.isVisible("giftBoxItemList/1/purchased"));
  tap("giftBoxItemList/0");
  EXPECT_EQ(c.text("residualTime").substr(0, 13), trans("store_time_tip") + "01");
  EXPECT_TRUE(c.isVisible("confirmBtn"));
  c.seconds(91);
  EXPECT_FALSE(c.isVisible("confirmBtn")) << "an expired offer can't be bought";
}

TEST_F(GiftBoxesTest, AnOfferThatExpiresBeforeConfirmationIsNotBought) {
  constexpr const char* id = "com.pellory.manager.item_month";
  const Value card = Value::joinDisjointRecords(tables()["PayItem"][id], {{"ID", id}, {"lastTime", 60}});
  server.on("store/giftBox", {.val = {{"list", Value::list({card})}}});
  open(Shop, "giftBox");
  tap("giftBoxItemList/0");
  tap("confirmBtn");
  c.seconds(61);
  tap("button2");
  EXPECT_EQ(requestCount("store/buyGiftBoxByBlackDiamond"), 0);
  EXPECT_EQ(balanceOf("bkd"), 500);
  dialogs().closeScreenDialogs();
  tap("giftBoxItemList/0");
  EXPECT_FALSE(c.isVisible("confirmBtn")) << "an expired offer must stay expired";
  expectSettled();
}

}  // namespace
}  // namespace club::store
