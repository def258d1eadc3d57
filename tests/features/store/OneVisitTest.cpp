#include "features/store/Pages.h"
#include "features/store/Shopping.h"

namespace club::store {
namespace {

using OneVisitTest = Shopping;

TEST_F(OneVisitTest, GoodsAMonthCardAndAVipBagArePaidOnce) {
  reachVip(8);
  const double tickets = ItemsMapModel.getNum(2);
  open(Mall);
  tap("storeItemList/2/priceBtn");
  buyThoughLost("store/itembuy", "purchaseBtn");

  open(GiftBoxes);
  tap("giftBoxItemList/6");
  tap("confirmBtn");
  buyThoughLost("store/buyGiftBoxByBlackDiamond", "button2");

  change(Home);
  settle();
  open(Recharge, "vip", 1);
  buyAndLeave("store/vipbag", "vipPages/0/buyBtn");

  EXPECT_EQ(balanceOf("d"), 1000 - 60 - 60);
  EXPECT_EQ(balanceOf("bkd"), 500 - 120);
  EXPECT_EQ(ItemsMapModel.getNum(2), tickets + 30 + 20);
  EXPECT_EQ(ItemsMapModel.getNum(20101), 1);
  expectSettled();
}

}  // namespace
}  // namespace club::store
