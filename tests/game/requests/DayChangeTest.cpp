#include <algorithm>

#include "libs/Durations.h"
#include "libs/LocalDay.h"
#include "support/Client.h"
#include "tessel/Dialogs.h"
#include "tessel/NewDay.h"
#include "tessel/Request.h"
#include "trial/GameServer.h"

namespace club {
namespace {

struct NewDayNews : testing::Test {
  GameServer server;
  Client c{server.options()};
  int begun = 0;

  NewDayNews() {
    events().addEvent(NewDay, [this] { ++begun; });
  }
  void ask(double then = 5) {
    launch([]() -> Task<> { co_await Endpoint{"card/lock"}(); });
    c.seconds(then);
  }
  auto asked() const { return std::ranges::count(server.received, "quest/info", &ServerRequest::path); }
};

TEST_F(NewDayNews, ANewDayReloadsTheStoryProgressOnlyOnce) {
  for (const char* isNew : {R"({"e":{"spanDay":"1"}})", R"({"e":{"spanDay":2}})"}) {
    server.once("card/lock", {.text = isNew});
    ask();
  }
  EXPECT_EQ(asked(), 1);

  c.seconds(secondsPerMinute);
  server.pushWithEveryReply({{"spanDay", 1}});  // in every reply from now on
  for (int i = 0; i < 3; ++i) ask();
  EXPECT_EQ(asked(), 2);
  c.host().time.unixTime += secondsPerDay;
  ask();
  EXPECT_EQ(asked(), 3);
  EXPECT_EQ(begun, 3);
}

// Otherwise, the screens would load everything again and again.
TEST_F(NewDayNews, BeginsOnceIfTheServerAnnouncesItOnlyInSomeReplies) {
  server.on("card/lock", {.text = R"({"e":{"spanDay":1}})"});
  events().addEvent(NewDay, [] { launch([]() -> Task<> { co_await Endpoint{"card/lock"}(); }); });
  c.host().time.unixTime += secondsPerDay;
  ask();
  EXPECT_EQ(begun, 1);
}

// The new day begins when its quests have been loaded. If that fails, the player is told only once.
TEST_F(NewDayNews, RetriesAFailedRequestAtMostOncePerMinute) {
  server.pushWithEveryReply({{"spanDay", 1}});
  server.on("quest/info", {.val = "The server is busy.", .code = 5});
  ask();
  c.tap("button2");
  for (int i = 0; i < 3; ++i) ask();
  EXPECT_EQ(asked(), 1);
  ask(secondsPerMinute);
  ask();
  EXPECT_EQ(asked(), 2);
  EXPECT_FALSE(dialogs().topDialog()) << c.tree();
  EXPECT_EQ(begun, 0);

  server.on("quest/info", {});
  ask(secondsPerMinute);
  ask();
  EXPECT_EQ(begun, 1);
}

// The player logs in at 23:40, and learns about this day. Soon afterwards, the next day begins.
TEST_F(NewDayNews, QuestsAreLoadedAgainIfANewDayBeginsSoonAfterLogin) {
  for (const char* others : {R"({"d":{},"e":{"email":2}})", R"({"d":{}})"}) {
    const auto before = asked();
    for (const char* answer : {R"({"e":{"spanDay":1}})", others, R"({"e":{"spanDay":1}})"}) {
      server.once("card/lock", {.text = answer});
      ask(10 * secondsPerMinute);
    }
    EXPECT_EQ(asked() - before, 2) << "the second day must be noticed, too";
    ask();
  }
}

// The player logs in a few seconds before midnight.
TEST_F(NewDayNews, AnIdlePlayerLearnsAboutTheNewDayAlthoughTheConnectionFailsAtMidnight) {
  c.host().time.unixTime = startOfLocalDay(1) - 10;
  server.pushWithEveryReply({{"spanDay", 1}});
  ask();
  server.once("mail/", {.fault = ConnectionFault::RequestLost});
  c.seconds(secondsPerMinute);
  EXPECT_EQ(begun, 2);
}

}  // namespace
}  // namespace club
