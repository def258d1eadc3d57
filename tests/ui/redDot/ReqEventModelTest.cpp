/*
 * Pushes states along with the reply to an unrelated request and checks that the model takes them
 * over and sends events even for states the reply doesn't mention.
 */
#include <gtest/gtest.h>

#include "support/Client.h"
#include "tessel/Request.h"
#include "tessel/StoreKeys.h"
#include "trial/GameServer.h"
#include "ui/redDot/ReqEventModel.h"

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
  // A push that isn't a record resets the states: counts go back to 0 and activity to an empty
  // record, even though the server is set to drop the request once.
  reply("none");
  EXPECT_EQ(ReqEventModel::getInfo("friend"), 0);
  EXPECT_EQ(ReqEventModel::getInfo("activity"), Value::record());
  EXPECT_FALSE(stored::HasNoReadMessage.get().truth());
}

}  // namespace
}  // namespace club
