// One visit to all tabs of the store. The player gets everything that he pays for, exactly once.
#include "features/store/Shopping.h"

namespace club::store {
namespace {

enum class Route { Plain, AnswerLost, ScreenClosed };  // how the reply arrives

struct OneVisitTest : Shopping, testing::WithParamInterface<Route> {
  OneVisitTest() {
    for (const char* cid : {"Maravel5", "Charbonnet5", "Durazneli5"}) club.card(cid);
    have("d", 50'000);
  }

  void enter(const char* tab) {
    change(Home);
    waitUntilIdle();
    open(Shop, tab);
  }
  // Buys something. The test's parameter decides how the reply arrives.
  void pay(const char* path, const char* button) {
    if (GetParam() == Route::AnswerLost)
      buyThoughLost(path, button);
    else if (GetParam() == Route::ScreenClosed)
      buyAndLeave(path, button);
    else
      tap(button);
    expectSettled();
  }
  static size_t cards() { return PlayerCardsMapModel().getCardList().size(); }
  static int copies(const Value& cid) { return PlayerCardsMapModel().getSameCardNum(cid); }
};

TEST_P(OneVisitTest, PurchasesAreDeliveredOnlyOnce) {
  double diamonds = 50'000;
  size_t had = cards();
  enter("gacha");
  tap("buyTen");
  pay("store/ten", "button2");
  EXPECT_EQ(balanceOf("d"), diamonds -= 2000);
  EXPECT_EQ(cards(), had += 10);

  const double tickets = ItemsMapModel.getNum(2);
  enter("item");
  tap("storeItemList/2/priceBtn");
  pay("store/itembuy", "purchaseBtn");
  EXPECT_EQ(balanceOf("d"), diamonds -= 60);
  EXPECT_EQ(ItemsMapModel.getNum(2), tickets + 30);

  enter("giftBox");
  tap("giftBoxItemList/6");
  tap("confirmBtn");
  pay("store/buyGiftBoxByBlackDiamond", "button2");
  EXPECT_EQ(balanceOf("bkd"), 500 - 120);
  EXPECT_EQ(ItemsMapModel.getNum(20101), 1) << "the month card";

  enter("agent");
  const Value wanted = today(club, "agent")["m_cards"][1]["cid"];
  const int hadWanted = copies(wanted);
  tap("scrollView/1/btnBuy");
  pay("store/buyMystery", "button2");
  EXPECT_EQ(balanceOf("d"), diamonds -= tables()["Card"][wanted]["mysteryPrice"].num());
  EXPECT_EQ(copies(wanted), hadWanted + 1);
  EXPECT_EQ(cards(), had += 1);

  enter("agent");
  tap("exchange");
  const double atTarget = c.find("arrow")->position.x;
  choose("btnTarget", "Maravel");
  EXPECT_GT(c.find("arrow")->position.x, atTarget) << "the arrow points to the next slot";
  choose("btnExchangePlayer1", "Charbonnet");
  choose("btnExchangePlayer2", "Durazneli");
  const int hadTarget = copies("Maravel5"), hadOffered = copies("Charbonnet5");
  const std::string before = c.text("exchangeCount");
  tap("btnExchange");
  pay("store/cardExchange", "button2");
  if (c.has("exchangeCount")) EXPECT_NE(c.text("exchangeCount"), before) << "one exchange fewer is left";
  EXPECT_EQ(balanceOf("d"), diamonds);
  EXPECT_EQ(copies("Maravel5"), hadTarget + 1);
  EXPECT_EQ(copies("Charbonnet5"), hadOffered - 1);
  EXPECT_EQ(cards(), had - 1);
}

std::string nameOf(const testing::TestParamInfo<Route>& way) {
  constexpr const char* names[] = {"Plain", "AnswerLost", "ScreenClosed"};
  return names[static_cast<int>(way.param)];
}
INSTANTIATE_TEST_SUITE_P(Store, OneVisitTest,
                         testing::Values(Route::Plain, Route::AnswerLost, Route::ScreenClosed), nameOf);

}  // namespace
}  // namespace club::store
