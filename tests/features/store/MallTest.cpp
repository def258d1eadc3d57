#include "features/store/Pages.h"
#include "features/store/Shopping.h"
#include "rules/TableConstants.h"
#include "tessel/NewDay.h"

namespace club::store {
namespace {

using MallTest = Shopping;

TEST_F(MallTest, PacksAreDeliveredOnlyOnceDespiteALostReply) {
  const double tickets = ItemsMapModel.getNum(2);
  open(Shop, "item");
  tap("storeItemList/2/priceBtn");
  EXPECT_EQ(c.text("itemNameTxt"), "Rush Pack") << c.tree();
  tap("plusBtn");
  buyThoughLost("store/itembuy", "purchaseBtn");
  EXPECT_EQ(balanceOf("d"), 880);
  EXPECT_EQ(ItemsMapModel.getNum(2), tickets + 60);
  tap("storeItemList/2/priceBtn");
  buyAndLeave("store/itembuy", "purchaseBtn");
  EXPECT_EQ(balanceOf("d"), 820);
  EXPECT_EQ(ItemsMapModel.getNum(2), tickets + 90);
  expectSettled();
}

TEST_F(MallTest, ClosingAnOfferDoesNotBuyIt) {
  open(Shop, "item");
  tap("storeItemList/2/priceBtn");
  tap("ItemPurchase/closeBtn");
  EXPECT_FALSE(c.has("purchaseBtn"));
  EXPECT_EQ(requestCount("store/itembuy"), 0);
}

TEST_F(MallTest, ThePlayerCannotSelectMorePacksThanHeCanAfford) {
  have("d", 130);
  open(Shop, "item");
  tap("storeItemList/2/priceBtn");
  c.hold("plusBtn", 2);
  EXPECT_EQ(c.text("numTxt"), "2");
  EXPECT_EQ(c.toast(), trans("diamondNotEnough"));
}

TEST_F(MallTest, AMillionaireCanBuyMoreThan999PacksAtOnce) {
  const double tickets = ItemsMapModel.getNum(2);
  have("d", 60 * 1001 + 59);
  open(Shop, "item");
  tap("storeItemList/2/priceBtn");
  c.hold("plusBtn", 60);
  EXPECT_EQ(c.text("numTxt"), "1001");
  tap("purchaseBtn");
  EXPECT_EQ(balanceOf("d"), 59);
  EXPECT_EQ(ItemsMapModel.getNum(2), tickets + 30 * 1001);
  expectSettled();
}

TEST_F(MallTest, LaterPurchasesOfCardSlotsCostMore) {
  open(Shop, "item");
  server.replyDelay = [] { return 1.0; };  // the player waits for the next price
  const auto buy = [this] {
    tap("storeItemList/3/priceBtn");
    tap("purchaseBtn");
  };
  buy();
  buy();
  EXPECT_EQ(c.text("storeItemList/3/itemPrice"), "x100") << c.tree();
  EXPECT_EQ(balanceOf("d"), 900);
  EXPECT_EQ(club.player["cardBagExtend"], 10);
  EXPECT_EQ(c.text("storeItemList/3/itemDesc"), trans("buy_times_limit_permanently", 58, 60));
}

TEST_F(MallTest, TheLastListedPriceAppliesToAllLaterPurchases) {
  tables()["Mall"]["3"].set("price", Value::list({60, 80}));
  open(Shop, "item");
  double diamonds = 1000;
  for (const int price : {60, 80, 80}) {
    EXPECT_EQ(c.text("storeItemList/2/itemPrice"), "x" + std::to_string(price));
    tap("storeItemList/2/priceBtn");
    tap("purchaseBtn");
    EXPECT_EQ(balanceOf("d"), diamonds -= price);
  }
  expectSettled();
}

TEST_F(MallTest, ADailyOfferIsSoldOnlyOncePerDay) {
  open(Shop, "item");
  tap("storeItemList/0/priceBtn");
  EXPECT_FALSE(c.isVisible("plusBtn"));
  tap("purchaseBtn");
  EXPECT_EQ(balanceOf("d"), 700);
  c.seconds(5);
  tap("storeItemList/0/priceBtn");
  EXPECT_EQ(c.toast(), trans("no_buy_times"));
  EXPECT_EQ(requestCount("store/itembuy"), 1);
  expectSettled();
}

TEST_F(MallTest, TheStoreHasSeparatePagesForCardAndStickerFragments) {
  open(Shop, "item", "playerPiece");
  EXPECT_GT(requestCount("card/getPieceStoreList"), 0);
  tap("menuScript/pasterPiece");
  EXPECT_TRUE(c.isVisible("offers")) << c.tree();
  EXPECT_FALSE(c.isVisible("honorStore")) << "the player's VIP level is too low";
}

TEST_F(MallTest, HonourStoreOffersCostOrdinaryAndHonourDiamonds) {
  reachVip(14);
  have("h", 700);
  open(Shop, "item", "honorStore");
  EXPECT_EQ(c.text("num"), "x700") << c.tree();
  tap("scrollView/0/buyBtn");
  buyThoughLost("store/vip14ShopBuy", "purchaseBtn");
  EXPECT_EQ(balanceOf("h"), 100);
  EXPECT_EQ(balanceOf("d"), 500);
  EXPECT_EQ(ItemsMapModel.getNum(12001), 1);
  EXPECT_EQ(c.text("num"), "x100");
  EXPECT_EQ(c.text("scrollView/0/buyInfo"), trans("honorStore_buy_limit", 0, 1));
  expectSettled();
}

TEST_F(MallTest, HonourStorePurchasesRequireEnoughOfBothCurrencies) {
  reachVip(14);
  const struct {
    double honour, money;
    const char* box;
  } cases[] = {{599, 5'000'000, "scrollView/0/buyBtn"}, {600, 1'999'999, "scrollView/2/buyBtn"}};
  for (const auto& [honour, money, box] : cases) {
    have("h", honour);
    have("m", money);
    open(Shop, "item", "honorStore");
    tap(box);
    tap("purchaseBtn");
    EXPECT_NE(c.toast(), "") << box;
    c.seconds(5);
  }
  EXPECT_EQ(requestCount("store/vip14ShopBuy"), 0);
}

TEST_F(MallTest, DailyHonourStoreOffersAreRenewedTheNextDay) {
  const auto sold = [this](int today) {
    const Value box = {{"limitType", LimitType::LimitedPerDay}, {"limitAmount", 1}, {"buyCount", today}};
    server.on("store/vip14Store", {.val = {{"score", Value::list({box})}}});
  };
  sold(1);
  open(HonourStore);
  sold(0);
  sendSafely(NewDay);
  waitUntilIdle();
  EXPECT_EQ(c.text("scrollView/0/buyInfo"), trans("honorStore_buy_limit", 1, 1));
}

}  // namespace
}  // namespace club::store
