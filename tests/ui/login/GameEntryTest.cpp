// From the start of the client into the game.
#include <gmock/gmock.h>

#include "support/Player.h"
#include "support/Publisher.h"
#include "support/Texts.h"
#include "tessel/Startup.h"
#include "trial/GameServer.h"
#include "trial/NewClub.h"
#include "trial/SampleAccount.h"
#include "ui/club/Creation.h"
#include "ui/coregame/MatchScene.h"
#include "ui/home/Home.h"
#include "ui/login/Login.h"
#include "ui/login/LoginModel.h"

namespace club {
namespace {

using testing::ElementsAre;

// Runs the client from startUp against a trial server and publisher. A test calls begin to reach
// the login scene, tapIn to enter the game and, for a new player, endFirstMatch; asked then tells
// which requests that took.
struct GameEntry : testing::Test {
  GameServer server;
  Publisher publisher;
  // Comes after server and publisher because options() reads both while the members are being
  // built in order.
  Player c{options()};
  SampleAccount account{20};

  HostOptions options() {
    HostOptions options = server.options();
    options.entry = startUp;
    options.outside = publisher.side();
    return options;
  }
  void begin() {
    c.host().texts.use(english());
    account.serve(server);
    c.seconds(1);
    EXPECT_EQ(screen(), Login.path);
  }
  void tapIn() {
    c.tap("touchArea");
    c.seconds(1);
  }
  void endFirstMatch() {
    c.seconds(5);

    // Blows the whistle by hand, so the test needn't wait for a whole match; the cast throws if
    // another scene is open.
    dynamic_cast<match::MatchScene&>(*scenes().curSceneInfo()->view).endMatch(match::MatchEnd::Whistle);
    c.seconds(2);
  }
  static std::string screen() { return scenes().curSceneInfo()->path; }
  std::vector<std::string> asked() {  // since the last look
    std::vector<std::string> paths;
    // The exchange empties the server's list, so the next call starts from here.
    for (const ServerRequest& each : std::exchange(server.received, {})) paths.push_back(each.path);
    return paths;
  }
};

TEST_F(GameEntry, TakesAnOldPlayerStraightHome) {
  begin();
  EXPECT_EQ(c.text("serverName"), "Trial") << c.tree();
  tapIn();
  EXPECT_EQ(screen(), Home.path);
  EXPECT_THAT(asked(), ElementsAre("device", "player", "player/getEnterSenceList"));
  EXPECT_THAT(publisher.last("SDK_PushUserOp"),
              ElementsAre("Login", "trial-7", "Harbour Town", 20, 1, "Trial", 1200));
}

TEST_F(GameEntry, LetsANewPlayerPlayAMatchAndFoundHisClub) {
  // begin has the server serve this account, so the club is taken away first.
  leaveUnfounded(account);
  begin();
  c.type("password", "secret");
  c.tap("loginBtn");
  c.seconds(1);
  EXPECT_THAT(asked(), ElementsAre("device", "a/ebind"));
  tapIn();
  endFirstMatch();
  EXPECT_EQ(screen(), CrestCreation.path);
  EXPECT_THAT(asked(), ElementsAre("a/create", "player/samplematch", "player", "player/getEnterSenceList"));
}

}  // namespace
}  // namespace club
