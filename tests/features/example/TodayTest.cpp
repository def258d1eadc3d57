#include "features/example/Offers.h"
#include "support/ClubTest.h"

namespace club::offers {
namespace {

struct TodayTest : ClubTest {
  TodayTest() : ClubTest({.level = 20}) {
    const Value list = Value::list();
    for (int i = 0; i < 50; ++i) list.push({{"ID", i}, {"name", "Ball"}, {"price", 12500 + i}});
    server.on("mall/info", {.val = {{"list", list}, {"left", 62}}});
    server.on("mall/buy", {.val = Value::record()});
    open(Today);
  }
};

TEST_F(TodayTest, AnOfferIsBoughtOnceThePlayerIsSure) {
  EXPECT_EQ(c.text("offers/3/price"), "12,503") << c.tree();
  tap("offers/3/btnBuy");
  tap("button2");
  EXPECT_EQ(sent("mall/buy")["ID"], 3);
  EXPECT_EQ(c.toast(), "Purchase complete");
  EXPECT_TRUE(c.shown("offers/3/sold"));
}

TEST_F(TodayTest, AnOfferStaysWhenThePlayerThinksBetterOfIt) {
  tap("offers/3/btnBuy");
  c.back();
  EXPECT_EQ(asked("mall/buy"), 0);
  EXPECT_FALSE(c.shown("offers/3/sold"));
}

TEST_F(TodayTest, TheListComesBackToItsPlace) {
  c.drag("offers/3/name", {0, 1000});
  open(Today);
  scenes().clearSceneCache();
  c.back();
  settle();
  EXPECT_EQ(c.text("offers/10/price"), "12,510") << c.tree();
}

TEST_F(TodayTest, TheTimeRunsWhileItIsShown) {
  const std::string before = c.text("timeLeft");
  c.seconds(2);
  EXPECT_NE(c.text("timeLeft"), before);
  EXPECT_EQ(before.substr(0, 3), "01:");
}

}  // namespace
}  // namespace club::offers
