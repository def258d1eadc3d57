#include <gmock/gmock.h>

#include "core/Scope.h"
#include "support/Client.h"
#include "tessel/Poll.h"
#include "tessel/Request.h"
#include "trial/GameServer.h"

namespace club {
namespace {

TEST(Poll, SlowsDownAfterFailuresAndStopsWhenItsScreenCloses) {
  GameServer server;
  Client c(server.options());
  struct Friends : View {
    Scope shown{this};
    int told = 0;
    void start() override {
      shown.run(poll(
          5, [] { return Endpoint{"friends/index"}(); },
          [this](const Value&) {
            ++told;
            throw std::runtime_error("broken");
          }));
    }
  };
  const auto screen = c.open<Friends>();
  c.seconds(12);
  EXPECT_EQ(screen->told, 3);
  EXPECT_FALSE(c.errors().empty());

  server.on("friends/index", {.fault = ConnectionFault::RequestLost});
  c.seconds(100);
  EXPECT_EQ(server.received.size(), 3 + 4u) << "after 10, 20, 40 and 80 seconds";
  EXPECT_EQ(screen->told, 3);

  screen->destroy();
  c.seconds(200);
  EXPECT_EQ(server.received.size(), 3 + 4u);
}

}  // namespace
}  // namespace club
