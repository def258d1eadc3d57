#include <gtest/gtest.h>

#include "core/Store.h"
#include "support/Client.h"
#include "support/GameServer.h"
#include "tessel/BaseCtrl.h"

namespace club {
namespace {

struct Offer : testing::Test {
  GameServer server;
  Client c{server.options()};
  std::shared_ptr<BaseCtrl> ctrl = modules().make<BaseCtrl>("ui.controllers.example.OfferCtrl");
  Offer() {
    cache().setLocalData("offer", {{"price", 12500}, {"left", 62}});
    ctrl->bind(res().Instantiate<View>("Assets/Example/Offer.prefab"));
    c.frames();
    ctrl->Init({});
    ctrl->Refresh({});
  }
};

TEST_F(Offer, CountsDownAndGoes) {
  EXPECT_EQ(c.text("timeLeft"), "01:02") << c.tree();
  c.seconds(2);
  EXPECT_EQ(c.text("timeLeft"), "01:00");
  c.seconds(61);
  EXPECT_FALSE(c.shown("offer"));
}

TEST_F(Offer, HagglingLowersThePrice) {
  server.on("offer/haggle", {.val = {{"by", 500}}});
  EXPECT_EQ(c.text("price"), "12,500");
  c.tap("btnHaggle");
  EXPECT_EQ(server.last().body()["price"], 12500);
  EXPECT_EQ(c.text("price"), "12,000");
}

TEST_F(Offer, StandsStillWhileItIsNotShown) {
  server.on("offer/haggle", {.val = {{"by", 500}}});
  ctrl->OnExitScene();
  c.tap("btnHaggle");
  c.seconds(10);
  EXPECT_EQ(c.text("price"), "12,500");
  ctrl->Refresh({});
  EXPECT_EQ(c.text("price"), "12,000");
  EXPECT_EQ(c.text("timeLeft"), "01:02");
}

}  // namespace
}  // namespace club
