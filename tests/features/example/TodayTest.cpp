#include "features/example/Offers.h"
#include "support/Player.h"
#include "trial/GameServer.h"

namespace club::offers {
namespace {

struct TodayTest : testing::Test {
  GameServer server;
  Player c{server.options()};
  TodayTest() {
    const Value list = Value::list();
    for (int i = 0; i < 50; ++i) list.push({{"ID", i}, {"name", "Ball"}, {"price", 12500 + i}});
    server.on("mall/info", {.val = {{"list", list}, {"left", 62}}});
    c.open(Today);
    c.seconds(0.5);
  }
};

TEST_F(TodayTest, AnOfferIsBoughtOnceThePlayerIsSure) {
  EXPECT_EQ(c.text("offers/3/price"), "12,503") << c.tree();
  c.tap("offers/3/btnBuy");
  c.tap("button2");
  c.seconds(0.5);
  EXPECT_EQ(server.last().body()["ID"], 3);
  EXPECT_EQ(c.toast(), "buy_item_success");
  EXPECT_TRUE(c.shown("offers/3/sold"));
}

TEST_F(TodayTest, AnOfferStaysWhenThePlayerThinksBetterOfIt) {
  c.tap("offers/3/btnBuy");
  c.back();
  c.seconds(0.5);
  EXPECT_EQ(server.last().path, "mall/info");
  EXPECT_FALSE(c.shown("offers/3/sold"));
}

TEST_F(TodayTest, TheListComesBackToItsPlace) {
  c.drag("offers/3/name", {0, 1000});
  c.open(Today);
  scenes().clearSceneCache();
  c.back();
  c.seconds(0.5);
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
