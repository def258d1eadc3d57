#include "features/charge/Product.h"
#include "features/store/Shopping.h"
#include "game/items/GameItem.h"

namespace club::charge {
namespace {

using RechargeTest = Shopping;

TEST_F(RechargeTest, DiamondsAreCreditedOnceDespiteALostReply) {
  reachVip(14);  // a tenth comes back as honour
  open(Recharge);
  buyThoughLost("pay/test", "chargeContent/0/btnArea");
  EXPECT_EQ(balanceOf("d"), 1120);
  buyAndLeave("pay/init", "chargeContent/1/btnArea");
  EXPECT_EQ(balanceOf("d"), 1720);
  expectSettled();
}

TEST_F(RechargeTest, TheFirstPurchaseBonusIsOfferedOnlyOnce) {
  open(Recharge);
  EXPECT_EQ(c.text("vipDescText"), trans("charge_info_1", 60)) << c.tree();
  EXPECT_TRUE(c.isVisible("chargeContent/0/hot"));
  tap("chargeContent/0/btnArea");
  EXPECT_EQ(c.text("vipLevelTxt"), trans("vip_tip_1", 1));
  EXPECT_EQ(requestCount("store/vipinfo"), 2) << "once for all balances that changed";
  EXPECT_FALSE(c.isVisible("chargeContent/0/hot"));
  tap("confirmBtn");
  EXPECT_EQ(c.text("vipPages/0/vipLevel1"), "VIP1") << c.tree();
  EXPECT_EQ(c.text("progressText"), "60 / 300");
  tap("switchBtn");
  EXPECT_FALSE(c.isVisible("chargeContent/0/hot"));
}

TEST_F(RechargeTest, AVipBagCanBeBoughtOnlyOnce) {
  reachVip(3);
  const double tickets = ItemsMapModel.getNum(2);
  open(Recharge, "vip", 1);
  buyThoughLost("store/vipbag", "vipPages/0/buyBtn");
  EXPECT_FALSE(c.isVisible("vipPages/0/buyBtn")) << "the bag must be sold only once";
  EXPECT_EQ(balanceOf("d"), 940);
  EXPECT_EQ(ItemsMapModel.getNum(2), tickets + 20);
  change(Home);
  waitUntilIdle();
  open(Recharge, "vip", 2);
  buyAndLeave("store/vipbag", "vipPages/1/buyBtn");
  EXPECT_EQ(balanceOf("d"), 820);
  expectSettled();

  open(Recharge, "vip", 1);
  EXPECT_TRUE(c.isVisible("vipPages/0/bought")) << c.tree();
  EXPECT_FALSE(c.isVisible("vipPages/0/buyBtn"));
}

TEST_F(RechargeTest, APurchaseEarnsHonourIfItRaisesThePlayerToVip14) {
  reachVip(13);
  club.info["vip"].set("d", tables()["VIP"][14]["cumDiamond"].num() - 50);
  logInAgain();
  const double before = balanceOf("h");
  open(Recharge);
  tap("chargeContent/0/btnArea");
  EXPECT_EQ(balanceOf("h"), before + 6);
  expectSettled();
  EXPECT_EQ(c.text("vipDescText"), trans("charge_info_2"));
}

TEST_F(RechargeTest, HonourFromAPurchaseIsCreditedEvenIfTheVipDataFailsToLoad) {
  reachVip(14);
  const double before = balanceOf("h");
  open(Recharge);
  server.once("store/vipinfo", {.val = "busy", .code = 9});
  tap("chargeContent/0/btnArea");
  tap("button2");  // closes the error message
  c.seconds(5);
  EXPECT_EQ(balanceOf("h"), before + 6);
  expectSettled();
}

TEST_F(RechargeTest, TheRechargeDialogOpensOnTheRequestedPage) {
  reachVip(2);
  open(Recharge, "vip");
  EXPECT_TRUE(c.isVisible("vipPages/1/privilege")) << "must open on the player's VIP level\n" << c.tree();
  tap("vipNextBtn");
  c.seconds(1);
  EXPECT_TRUE(c.isVisible("vipPages/2/privilege"));
  dialogs().closeScreenDialogs();
  open(Recharge, "", 0, true);
  EXPECT_TRUE(c.isVisible("chargeContent/6")) << "black diamonds come last\n" << c.tree();
}

TEST_F(RechargeTest, TheSelectedVipLevelIsRestoredWhenThePlayerReturns) {
  open(Recharge, "vip", 3);
  open(Bag);
  scenes().clearSceneCache();
  c.back();
  waitUntilIdle();
  EXPECT_TRUE(c.isVisible("vipPages/2/privilege")) << c.tree();
}

TEST_F(RechargeTest, BuyingBlackDiamondsOrAMonthCardUpdatesTheBalance) {
  open(Recharge, "", 0, true);
  tap("chargeContent/5/btnArea");
  EXPECT_EQ(balanceOf("bkd"), 530);
  tap("chargeContent/4/btnArea");
  EXPECT_EQ(balanceOf("d"), 1300);
  expectSettled();
}

TEST_F(RechargeTest, ARefusedPaymentChangesNothing) {
  open(Recharge);
  server.once("pay/test", {.code = 7});
  tap("chargeContent/0/btnArea");
  tap("button2");  // closes the error message
  EXPECT_EQ(balanceOf("d"), 1000);
  EXPECT_TRUE(c.isVisible("chargeContent/0/hot"));
  c.errors();
}

TEST_F(RechargeTest, AVipPageThatFailedToLoadCanBeReopened) {
  server.once("store/vipinfo", {.val = "busy", .code = 9});
  open(Recharge, "vip");
  tap("button2");  // closes the error message
  EXPECT_EQ(c.text("switchBtnText"), "VIP");
  EXPECT_FALSE(c.isVisible("vipNextBtn")) << c.tree();
  tap("switchBtn");
  EXPECT_TRUE(c.isVisible("vipPages/0/privilege"));
}

TEST_F(RechargeTest, PurchasesByMinorsAreReportedToTheServer) {
  open(Confirmation,
       Value{{"ID", "trial.diamonds_60"}, {"isFirst", true}, {"diamond", 60}, {"doubleDiamond", 60}});
  EXPECT_EQ(c.text("totalDiamond"), "120");
  tap("notFull18Btn");
  EXPECT_EQ(lastRequest("pay/init")["notfull18"], 1);
  EXPECT_EQ(c.toast(), trans("charge_item_success", "120 " + trans("diamond")));
  EXPECT_EQ(balanceOf("d"), 1120);
}

struct DeviceStoreTest : RechargeTest {
  explicit DeviceStoreTest(std::vector<std::string> flags = {"lang_orv"})
      : RechargeTest({.flags = std::move(flags)}) {
    natevt().reg(native::GetProducts, [](const Args&) -> Value {
      return {{"trial.diamonds_60", {{"itemName", "A Handful"}, {"priceTag", "1,09 €"}}}};
    });
  }
};

TEST_F(DeviceStoreTest, ProductNamesAndPricesComeFromTheDevicesAppStore) {
  open(Recharge);
  EXPECT_EQ(c.text("chargeContent/0/title"), "A Handful") << c.tree();
  EXPECT_EQ(c.text("chargeContent/0/price"), "1,09 €");
  EXPECT_EQ(c.text("chargeContent/1/price"), "$  0.05");
  EXPECT_FALSE(c.isVisible("You need no real money: the trial gives a new club ¥ 5 a day."))
      << "this isn't the trial edition";
  open(Confirmation, Value{{"ID", "trial.diamonds_300"}, {"fee", 5}});
  EXPECT_EQ(c.text("itemPrice"), "$  0.05");
}

struct OtherEditionsDeviceStoreTest : DeviceStoreTest {
  OtherEditionsDeviceStoreTest() : DeviceStoreTest({}) {}
};

TEST_F(OtherEditionsDeviceStoreTest, PricesMissingFromTheAppStoreAreShownInTheEditionsCurrency) {
  open(Recharge);
  EXPECT_EQ(c.text("chargeContent/0/price"), "1,09 €");
  EXPECT_EQ(c.text("chargeContent/1/price"), "¥  5");
}

// The player has already opened another item's details in the bag, and has gone on from there.
TEST_F(RechargeTest, GiftDetailsOpenInFrontOfTheRechargeDialog) {
  open(Bag);
  go(ItemDetail, GameItem::owned("eqs", 1101), true);
  waitUntilIdle();
  tap("commonSource/0/btnJump");
  tap("btnDiamond");
  const auto recharging = dialogs().topDialog();
  tap("switchBtn");
  for (int gift = 0; gift < 4 && dialogs().topDialog() == recharging; ++gift)
    tap("vipPages/0/packContent/" + std::to_string(gift) + "/btnClick");
  ASSERT_NE(dialogs().topDialog(), recharging);
  c.back();
  waitUntilIdle();
  EXPECT_EQ(dialogs().topDialog(), recharging) << c.tree();
}

TEST(Product, MistypedPlaceholdersInDescriptionsAreCorrected) {
  const Product product{{{"desc2", "d% diamonds, and d% as a gift"}}};
  EXPECT_EQ(product.description(), "%d diamonds, and %d as a gift");
}

}  // namespace
}  // namespace club::charge
