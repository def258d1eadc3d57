#include <gtest/gtest.h>

#include "game/bars/ScreenLinks.h"
#include "game/redDot/PlayerNewFunctionModel.h"
#include "support/Player.h"
#include "support/Texts.h"
#include "tessel/BaseCtrl.h"
#include "tessel/Request.h"
#include "tessel/SceneStack.h"
#include "tessel/VmButton.h"
#include "trial/GameServer.h"

namespace club {
namespace {

constexpr Scene<void(std::string guest, std::string friendOfHis)> Park{"test/ParkCtrl"};
constexpr Scene<void()> Zoo{"test/ZooCtrl"};
constexpr Route<void(std::string friendOfHis)> EnterPark{"test/ParkWay"};

struct ParkView : View {
  Ui<Text> guest{this, "guest"}, friendOfHis{this, "friend"};
};
struct ParkCtrl : CtrlOf<ParkView> {
  void refresh() override {
    const auto [guest, friendOfHis] = Park.read(args);
    view->guest->set(guest);
    view->friendOfHis->set(friendOfHis);
  }
};
SCREEN(Park, ParkCtrl, "Assets/Test/Park.prefab");

Task<> openPark(std::string friendOfHis) {
  const Reply park = co_await Request("test/park").asQuery();
  if (park.success) go(Park, park.val.text(), friendOfHis);
}
ROUTE(EnterPark, openPark);

const ScreenLinks places = {
    {"btnPark", Park("Ann"), "park"},
    {"btnWay", [] { return EnterPark("Joe"); }},
    {"btnZoo", Zoo, "zoo"},
};

struct Bar : View {
  bool open = true;
  LinkButtons buttons{this, places, [this](const ScreenLink&) { return open; }};
};

struct LinkButtonsTest : testing::Test {
  GameServer server;
  Player c{server.options()};
  const std::shared_ptr<Bar> bar = c.open<Bar>();

  LinkButtonsTest() {
    c.host().texts.setTable(english());
    c.frames();
  }
};

TEST_F(LinkButtonsTest, TheServerIsToldWhenThePlayerOpensANewFeature) {
  stored::FeatureStates.set({{"opened", true}, {"content", {{"park", 1}, {"zoo", 1}}}});
  bar->open = false;
  c.tap("btnPark");
  EXPECT_TRUE(server.received.empty());
  bar->open = true;
  c.tap("btnPark");
  EXPECT_EQ(c.text("guest"), "Ann");
  EXPECT_EQ(server.last().body()["scene"], "park") << "the server must learn that the feature was opened";
}

TEST_F(LinkButtonsTest, TappingALinkToAMissingScreenShowsAMessage) {
  stored::FeatureStates.set({{"opened", true}, {"content", {{"zoo", 1}}}});
  c.tap("btnZoo");
  EXPECT_EQ(c.text("content"), "This feature isn't available yet.");
  EXPECT_TRUE(server.received.empty()) << "a locked feature must send no request";
}

TEST_F(LinkButtonsTest, ADoubleTapSendsOnlyOneRequest) {
  server.on("test/park", {.val = "Ben", .delay = 1});
  for (int i = 0; i < 2; ++i) c.tap("btnWay");
  bar->buttons["btnWay"].hide();
  EXPECT_FALSE(c.isVisible("btnWay"));
  c.seconds(1.5);
  EXPECT_EQ(c.text("guest"), "Ben");
  EXPECT_EQ(server.received.size(), 1);

  EXPECT_EQ(c.text("friend"), "Joe");
  EXPECT_EQ(places.find("btnMoon"), nullptr);
}

}  // namespace
}  // namespace club
