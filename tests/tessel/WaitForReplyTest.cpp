#include "support/Client.h"
#include "tessel/Request.h"
#include "trial/GameServer.h"

namespace club {
namespace {

TEST(WaitDialog, AppearsOnlyIfTheReplyTakesAWhile) {
  GameServer server;
  Client c(server.options());
  server.on("slow", {.delay = 2});
  launch([]() -> Task<> { co_await Request("slow"); });
  c.frames(2);
  EXPECT_EQ(c.find("txt")->alpha, 0);
  c.seconds(0.5);
  EXPECT_EQ(c.find("txt")->alpha, 1);
  EXPECT_EQ(c.text("txt"), "Loading");
  c.seconds(1);
  EXPECT_EQ(c.text("txt"), "Loading .");
}

}  // namespace
}  // namespace club
