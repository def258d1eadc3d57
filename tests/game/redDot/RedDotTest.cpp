#include <gtest/gtest.h>

#include "game/redDot/PlayerNewFunctionModel.h"
#include "game/redDot/RedDot.h"
#include "game/requests/Shared.h"
#include "host/Ui.h"
#include "support/Client.h"
#include "tessel/Request.h"
#include "tessel/StoreKeys.h"
#include "trial/GameServer.h"

namespace club {
namespace {

struct PushedStatesTest : testing::Test {
  GameServer server;
  Client c;

  explicit PushedStatesTest(HostOptions with = {}) : c(server.options(std::move(with))) {}
  void reply(const Value& pushed) {
    server.pushWithEveryReply(pushed);
    launch([]() -> Task<> { co_await Request("any").asQuery(); });
    c.frames(3);
  }
};

TEST_F(PushedStatesTest, CountersMissingFromAReplyAreResetToZero) {
  int told = 0;
  events().addEvent(ReqEventModel::allUpdated, [&] { ++told; });
  reply({{"friend", 3}, {"letterUnread", "2"}, {"activity", {{"sign", 1}}}, {"mail", "?"}});
  EXPECT_EQ(told, 1);
  EXPECT_EQ(ReqEventModel::getInfo("friend"), 3);
  EXPECT_EQ(ReqEventModel::getInfo("letterUnread"), 2);
  EXPECT_EQ(ReqEventModel::getInfo("activity")["sign"], 1);
  EXPECT_EQ(ReqEventModel::getInfo("peak"), 0);
  EXPECT_TRUE(stored::HasUnreadLetter.get().isTruthy());

  server.once("any", {.fault = ConnectionFault::RequestLost});
  reply("none");
  EXPECT_EQ(ReqEventModel::getInfo("friend"), 0);
  EXPECT_EQ(ReqEventModel::getInfo("activity"), Value::record());
  EXPECT_FALSE(stored::HasUnreadLetter.get().isTruthy());
}

struct Menu : View {
  Ui<RedDot> more{this, "more", AnyWaiting{"honor", "item"}};
  Ui<RedDot> league{this, "league", AnyWaiting{"leagueLimit"}, IsNewFeature{"league"}};
  Ui<RedDot> court{this, "court", IsNewFeature{"building"}};
  Ui<RedDot> store{this, "store", [] { return ReqEventModel::getInfo("activity").has("Gacha"); }};
};

TEST_F(PushedStatesTest, TheServersCountersTurnRedDotsOnAndOff) {
  reply({{"item", 1}});
  c.open<Menu>();
  const auto lit = [&] {
    std::string all;
    for (const char* name : {"more", "league", "court", "store"})
      if (c.isVisible(name)) all += std::string(name) + ' ';
    return all;
  };
  EXPECT_EQ(lit(), "more ") << "must show what arrived before it opened";
  reply({{"honor", 2}, {"leagueLimit", 1}, {"activity", {{"Gacha", {{"1", 0}}}}}});
  EXPECT_EQ(lit(), "more league store ");
  reply("none");
  EXPECT_EQ(lit(), "");

  server.on("player/setEnterSenceList",
            {.val = {{"opened", true}, {"content", {{"league", 1}, {"building", 1}}}}});
  for (const char* feature : {"league", "building"}) {
    launch([feature]() -> Task<> { co_await req::setFeatureState(feature, 1); });
    c.frames(5);
  }
  EXPECT_EQ(lit(), "court ") << "after the next reply, only the league's counter must matter";
  EXPECT_TRUE(PlayerNewFunctionModel().isNew("league"));

  server.on("player/setEnterSenceList", {.val = {{"opened", true}, {"content", {{"building", 2}}}}});
  markFeatureAsSeen("building");
  markFeatureAsSeen("arena");
  c.frames(5);
  EXPECT_EQ(server.last().body(), (Value{{"scene", "building"}, {"enter", 2}}));
  EXPECT_EQ(lit(), "");
}

struct RedDotsInTheTutorial : PushedStatesTest {
  RedDotsInTheTutorial() : PushedStatesTest({.flags = {"guideOpen"}}) {}
};

TEST_F(RedDotsInTheTutorial, DoNotChange) {
  const auto step = [](int seen) { stored::PlayerGuide.set({{"main", seen}}); };
  const auto menu = c.open<Menu>();
  reply({{"item", 1}});
  step(1100);
  menu->more->hideDuring("main");
  reply({{"item", 1}});
  EXPECT_FALSE(c.isVisible("more"));
  step(9999);
  reply({{"item", 1}});
  EXPECT_TRUE(c.isVisible("more"));
  step(1100);
  reply({{"item", 0}});
  EXPECT_TRUE(c.isVisible("more"));
}

}  // namespace
}  // namespace club
