/*
 * Drives the shop scene as a player would, against a scripted server. The fixture answers
 * mall/info with fifty offers and opens the scene; the tests then tap or drag and look at what is
 * shown and what the server was asked.
 */
#include <gtest/gtest.h>

#include "support/Player.h"
#include "trial/GameServer.h"

namespace club {
namespace {

struct Offer : testing::Test {
  GameServer server;
  Player c{server.options()};
  Offer() {
    const Value offers = Value::list();
    for (int i = 0; i < 50; ++i) offers.push({{"ID", i}, {"name", "Ball"}, {"price", 12500 + i}});
    server.on("mall/info", {.val = {{"offers", offers}, {"left", 62}}});
    c.open("ui/controllers/example/OfferCtrl");
    c.seconds(0.5);
  }
};

TEST_F(Offer, IsBoughtOnceThePlayerIsSure) {
  EXPECT_EQ(c.text("offers/3/price"), "12,503") << c.tree();
  c.tap("offers/3/btnBuy");
  c.tap("button2");
  c.seconds(0.5);
  EXPECT_EQ(server.last().body()["ID"], 3);
  EXPECT_EQ(c.toast(), "buy_item_success");
  EXPECT_TRUE(c.shown("offers/3/sold"));
}

TEST_F(Offer, StaysWhenThePlayerThinksBetterOfIt) {
  c.tap("offers/3/btnBuy");
  c.back();
  c.seconds(0.5);
  EXPECT_EQ(server.last().path, "mall/info");
  EXPECT_FALSE(c.shown("offers/3/sold"));
}

TEST_F(Offer, ComesBackToItsPlaceInTheList) {
  c.drag("offers/3/name", {0, 1000});
  c.open("ui/controllers/example/OfferCtrl");
  // Without the cached scene, going back has to build it anew and find its place from the saved
  // position.
  res().clearSceneCache();
  c.back();
  c.seconds(0.5);
  EXPECT_EQ(c.text("offers/10/price"), "12,510") << c.tree();
}

TEST_F(Offer, CountsDownWhileItIsShown) {
  const std::string before = c.text("timeLeft");
  c.seconds(2);
  EXPECT_NE(c.text("timeLeft"), before);
  // 62 seconds less the half second of the fixture is still over a minute.
  EXPECT_EQ(before.substr(0, 3), "01:");
}

}  // namespace
}  // namespace club
