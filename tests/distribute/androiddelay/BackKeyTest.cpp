#include "game/Screens.h"
#include "host/NativeEvents.h"
#include "support/Player.h"
#include "tessel/BackKey.h"
#include "tessel/Popups.h"
#include "tessel/Startup.h"
#include "tessel/StoreKeys.h"
#include "trial/GameServer.h"
#include "trial/TrialClub.h"

namespace club {
namespace {

struct BackKeyPress : testing::Test {
  GameServer server;
  Player c{server.options({.startSession = startUp, .flags = {"androiddelay", "guideOpen"}})};

  void press() {
    c.host().pressBackKey();
    c.seconds(0.5);
  }
};

TEST(BackKeyModule, ClosesOnlyOneDialogPerPressEvenIfLoadedTwice) {
  GameServer server;
  Player c{server.options({.startSession = startUp, .flags = {"androiddelay", "guideOpen", "androiddelay"}})};
  TrialClub().serve(server);
  c.seconds(3);
  for (const char* title : {"first", "second"}) showBox({.title = title});
  c.host().pressBackKey();
  c.seconds(0.5);
  EXPECT_TRUE(dialogs().topDialog()) << "only one of the two dialogs may close";
}

TEST_F(BackKeyPress, ReachesTheScreenOnlyIfNoDialogIsOpen) {
  TrialClub().serve(server);
  press();
  EXPECT_EQ(c.toast(), "cannot_back_in_game") << "no screen has set a handler yet";
  c.seconds(3);
  ASSERT_EQ(scenes().curSceneInfo()->path, Login.path);

  showBox({.title = "a dialog"});
  press();
  EXPECT_FALSE(dialogs().topDialog()) << "the dialog must close";
  press();
  EXPECT_EQ(c.text("content"), "exit_confirm");
  press();
  EXPECT_FALSE(dialogs().topDialog()) << "the question must close, too";
  EXPECT_FALSE(c.host().isQuitting());

  int asked = 0;
  setBackKey("match", [&] { ++asked; });
  press();
  setBackKey("match");
  press();
  EXPECT_EQ(asked, 1);

  stored::PlayerInfo.set({{"lvl", 1}});
  stored::PlayerGuide.set({{"curModule", "main"}});
  press();
  EXPECT_EQ(c.toast(), "cannot_back_in_guide");
  stored::PlayerGuide.set({});

  setBackKey("exit");
  press();
  c.tap("button2");
  EXPECT_TRUE(c.host().isQuitting());
}

}  // namespace
}  // namespace club
