// What the server tells along with the reply to anything.
#include <algorithm>

#include "support/Client.h"
#include "tessel/Request.h"
#include "trial/GameServer.h"

namespace club {
namespace {

TEST(NewDay, AsksForItsQuestsOnce) {
  GameServer server;
  Client c(server.options());
  const auto ask = [&] {
    launch([]() -> Task<> { co_await Endpoint{"card/lock"}(); });
    c.seconds(5);
  };
  const auto asked = [&] { return std::ranges::count(server.received, "quest/info", &ServerRequest::path); };

  for (const char* isNew : {R"({"e":{"spanDay":"1"}})", R"({"e":{"spanDay":2}})"}) {
    server.once("card/lock", {.text = isNew});
    ask();
  }
  EXPECT_EQ(asked(), 1);

  server.push({{"spanDay", 1}});  // with the new quests, too
  ask();
  EXPECT_EQ(asked(), 2);
}

}  // namespace
}  // namespace club
