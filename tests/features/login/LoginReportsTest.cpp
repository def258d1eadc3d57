#include <gmock/gmock.h>

#include "support/Client.h"
#include "support/ToldOutside.h"
#include "tessel/Request.h"
#include "trial/GameServer.h"

namespace club::login {
namespace {

TEST(LoginReports, TellTheAnalyticsServiceThePlayersId) {
  GameServer server;
  ToldOutside told;
  Client c{told.by(server.options())};
  told.answers = {{"HasTapjoySDK", true}};
  server.on("player", {.val = {{"info", {{"_id", "p7"}}}}});
  launch([]() -> Task<> { co_await Request("player").asQuery(); });
  c.frames(3);
  EXPECT_THAT(told.lines("Tapjoy_"), testing::ElementsAre("Tapjoy_SetUserId p7"));
}

}  // namespace
}  // namespace club::login
