#include <gtest/gtest.h>

#include "support/Client.h"
#include "tessel/Request.h"
#include "tessel/StoreKeys.h"
<<<<<<< HEAD:tests/ui/models/ReqEventModelTest.cpp
#include "trial/GameServer.h"
#include "ui/models/event/ReqEventModel.h"
=======
#include "ui/redDot/ReqEventModel.h"
>>>>>>> b25501f (Functions are written one way, and a feature's files lie in one folder):tests/ui/redDot/ReqEventModelTest.cpp

namespace club {
namespace {

struct Pushed : testing::Test {
  GameServer server;
  Client c{server.options()};

  void reply(const Value& pushed) {
    server.push(pushed);
    start([]() -> Task<> { co_await Request("any").quietly(); });
    c.frames(3);
  }
};

TEST_F(Pushed, EveryReplyRewritesAllStates) {
  int told = 0;
  for (const auto& state : ReqEventModel::states) events().addEvent(Event<>{state.event()}, [&] { ++told; });
  reply({{"friend", 3}, {"letterUnread", "2"}, {"activity", {{"sign", 1}}}, {"mail", "?"}});
  EXPECT_EQ(told, 39);
  EXPECT_EQ(ReqEventModel::getInfo("friend"), 3);
  EXPECT_EQ(ReqEventModel::getInfo("letterUnread"), 2);
  EXPECT_EQ(ReqEventModel::getInfo("activity")["sign"], 1);
  EXPECT_EQ(ReqEventModel::getInfo("peak"), 0);
  EXPECT_TRUE(stored::HasNoReadMessage.get().truth());

  server.once("any", {.fault = Fault::Drop});
  reply("none");
  EXPECT_EQ(ReqEventModel::getInfo("friend"), 0);
  EXPECT_EQ(ReqEventModel::getInfo("activity"), Value::record());
  EXPECT_FALSE(stored::HasNoReadMessage.get().truth());
}

}  // namespace
}  // namespace club
