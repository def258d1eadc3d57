#include <gtest/gtest.h>

#include <fstream>
#include <iterator>
#include <set>

#include "game/bars/Target.h"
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

// Where tables lead already, though nobody has built it yet. Whoever builds one takes its line away.
std::set<std::string> notBuilt() {
  std::ifstream in(PROJECT_DIR "/tests/ui/common/notBuilt.txt");
  return {std::istream_iterator<std::string>(in), {}};
}

TEST(Targets, AllLeadSomewhere) {
  Client c;
  std::set<std::string> missing;
  for (const Target& target : registered<Target>()) {
    const bool isThere = target.how == Target::Way ? modules().make<Way>(target.path) != nullptr
                                                   : modules().make<BaseCtrl>(target.path) != nullptr;
    if (!isThere && !std::string_view(target.path).starts_with("test/")) missing.insert(target.path);
  }
  for (const std::string& path : missing)
    EXPECT_TRUE(notBuilt().contains(path))
        << path << " leads nowhere: add it to notBuilt.txt if it is to come";
  for (const std::string& path : notBuilt())
    EXPECT_TRUE(missing.contains(path)) << path << " has been built: take it out of notBuilt.txt";
}

struct ParkView : View {
  Ui<Text> guest{this, "guest"};
};
REGISTER_VIEW(ParkView, "test/ParkView", "Assets/Test/Park.prefab");

struct ParkCtrl : CtrlOf<ParkView> {
  void refresh() override { view->guest->set(args[0]); }
};
REGISTER_MODULE(ParkCtrl, "test/ParkCtrl");

Task<> openPark(Args args) {
  const Reply park = co_await Request("test/park").quietly();
  if (park.success) scenes().push("test/ParkCtrl", {park.val, args[0]});
}
WAY(openPark, "test/ParkWay");

const Targets places = {
    {"btnPark", Target::Scene, "test/ParkCtrl", [] { return Args{"Ann"}; }, "park"},
    {"btnWay", Target::Way, "test/ParkWay"},
    {"btnZoo", Target::Scene, "test/ZooCtrl", nullptr, "zoo"},
};

struct Bar : View {
  bool open = true;
  TargetButtons buttons{this, places, [this](const Target&) { return open; }};
};

struct Going : testing::Test {
  GameServer server;
  Player c{server.options()};
  const std::shared_ptr<Bar> bar = c.open<Bar>();

  Going() {
    c.host().texts.use(english());
    c.frames();
  }
};

TEST_F(Going, AButtonOpensItsFeature) {
  stored::PlayerNewFunctionData.set({{"opened", true}, {"content", {{"park", 1}, {"zoo", 1}}}});
  bar->open = false;
  c.tap("btnPark");
  EXPECT_TRUE(server.received.empty());
  bar->open = true;
  c.tap("btnPark");
  EXPECT_EQ(c.text("guest"), "Ann");
  EXPECT_EQ(server.last().body()["scene"], "park") << "it is new no longer";
}

TEST_F(Going, WhatIsNotBuiltSaysSo) {
  stored::PlayerNewFunctionData.set({{"opened", true}, {"content", {{"zoo", 1}}}});
  c.tap("btnZoo");
  EXPECT_EQ(c.text("content"), "This feature is not open yet.");
  EXPECT_TRUE(server.received.empty()) << "nor is it entered";
}

TEST_F(Going, AWayAsksTheServerOnce) {
  server.on("test/park", {.val = "Ben", .delay = 1});
  for (int i = 0; i < 2; ++i) c.tap("btnWay");
  bar->buttons["btnWay"].hide();
  EXPECT_FALSE(c.shown("btnWay"));
  c.seconds(1.5);
  EXPECT_EQ(c.text("guest"), "Ben");
  EXPECT_EQ(server.received.size(), 1);

  go(*places.find("btnPark"), {"Eve"});
  c.frames(3);
  EXPECT_EQ(c.text("guest"), "Eve");
  EXPECT_EQ(places.find("btnMoon"), nullptr);
}

TEST_F(Going, AFullSquadLeadsToMoreRoom) {
  server.once("any", {.text = R"({"e":{"cardFull":1}})"});
  const auto ask = [&] {
    start([]() -> Task<> { co_await Request("any").quietly(); });
    c.frames(5);
  };
  ask();
  EXPECT_EQ(c.text("content"), "Your squad is full. Buy more player slots?");
  c.tap("button2");
  c.seconds(1);
  EXPECT_EQ(c.text("content"), "This feature is not open yet.");
  server.once("any", {.text = R"({"e":{"cardFull":2}})"});
  ask();
  EXPECT_EQ(c.toast(), "Your squad is full. Sell some players first.");
}

}  // namespace
}  // namespace club
