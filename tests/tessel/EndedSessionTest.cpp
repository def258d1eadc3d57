// When the server ends the session, the player reads why, and then the game restarts.
#include <gtest/gtest.h>

#include "support/Player.h"
#include "tessel/Request.h"
#include "tessel/Resources.h"
#include "tessel/SceneStack.h"
#include "tessel/Startup.h"
#include "trial/GameServer.h"

namespace club {
namespace {

struct YardView : View {};
REGISTER_VIEW(YardView, "", "Assets/Tests/Yard.prefab");
struct YardCtrl : CtrlOf<YardView> {};
REGISTER_MODULE(YardCtrl, "tests/Yard");

struct EndedSessions : testing::Test {
  int starts = 0;
  GameServer server;
  Player c{server.options({.startSession = [this] {
    ++starts;
    startUp();
  }})};

  bool isAsked() const { return c.has("button2"); }
  void hears(const Value& reason) {
    server.pushWithEveryReply({{"restart", reason}});
    launch([]() -> Task<> { co_await Request("how/many").asQuery(); });
    c.frames(5);
  }
};

TEST_F(EndedSessions, AMessageAppearsEvenIfTheServerGivesNoReason) {
  hears(false);
  EXPECT_FALSE(isAsked());
  for (const Value& reason : {Value("Maintenance"), Value(1), Value(0), Value("")}) {
    const int before = starts;
    hears(reason);
    ASSERT_TRUE(isAsked()) << toJson(reason);
    c.tap("button2");
    EXPECT_EQ(starts, before + 1);
  }
}

TEST_F(EndedSessions, RestartTheGameOnlyAfterThePlayerConfirms) {
  scenes().push("tests/Yard");
  c.frames(5);
  hears("Somebody else has come in with your name.");
  scenes().change("tests/Yard");  // as if this screen had already been opening
  c.frames(5);
  dialogs().closeScreenDialogs();  // as when an event ends
  resources().destroyAll();        // as when a match begins
  c.frames(5);
  EXPECT_EQ(starts, 1);
  ASSERT_TRUE(isAsked());
  c.tap("button2");
  EXPECT_EQ(starts, 2);
}

}  // namespace
}  // namespace club
