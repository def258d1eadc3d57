// From the start of the client to the home screen.
#include <gmock/gmock.h>

#include "core/Config.h"
#include "core/Tables.h"
#include "features/login/Login.h"
#include "features/login/LoginModel.h"
#include "game/Screens.h"
#include "match/coregame/MatchScene.h"
#include "match/demoMatch/HeroMatch.h"
#include "support/Player.h"
#include "support/Publisher.h"
#include "support/Texts.h"
#include "tessel/Startup.h"
#include "trial/GameServer.h"
#include "trial/TrialClub.h"
#include "trial/founding/Founding.h"

namespace club {
namespace {

using testing::ElementsAre;

struct GameEntry : testing::Test {
  GameServer server;
  Publisher publisher;
  Player c{server.options({.startSession = startUp, .handleNativeEvent = publisher.side()})};
  TrialClub account{20};

  void begin() {
    c.host().texts.setTable(english());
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

    match::MatchScene::current()->finishMatch(match::MatchEndReason::Whistle);
    c.seconds(2);
  }
  static std::string screen() { return scenes().curSceneInfo()->path; }
  std::vector<std::string> asked() {  // requests since the last call
    std::vector<std::string> paths;
    for (const ServerRequest& each : std::exchange(server.received, {})) paths.push_back(each.path);
    return paths;
  }
};

TEST_F(GameEntry, OpensTheHomeScreenForAReturningPlayer) {
  begin();
  EXPECT_EQ(c.text("serverName"), "Server 1") << c.tree();
  tapIn();
  EXPECT_EQ(screen(), Home.path);
  EXPECT_THAT(asked(), ElementsAre("device", "player", "player/getEnterSenceList", "player/getGsSetting",
                                   "player/homeEvent"));
  EXPECT_THAT(publisher.last("SDK_PushUserOp"),
              ElementsAre("Login", "trial-7", "Harbour Town", 20, 1, "Server 1", 1200));
}

TEST_F(GameEntry, NewPlayersPlayAMatchBeforeDesigningTheirCrest) {
  resetClubCreation(account);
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

TEST_F(GameEntry, ThePlayerCanLogInAfterTheHeroMatch) {
  config().sceneInsteadOfLogin = demoMatch::heroMatchEntryPath;
  c.host().texts.setTable(english());
  account.serve(server);
  for (int taps = 0; taps < 3; ++taps) {  // the match is paused each time
    for (int i = 0; i < 600 && c.host().time.scale == 1; ++i) c.frames();
    c.tap("button");
    c.seconds(1);
  }
  c.seconds(10);
  ASSERT_EQ(screen(), Login.path) << c.tree();
  tapIn();
  EXPECT_EQ(screen(), Home.path) << c.tree();
}

TEST_F(GameEntry, LoggingInAgainAfterAFailedRequestCreatesNoSecondClub) {
  resetClubCreation(account);
  begin();
  c.tap("loginBtn");
  c.seconds(1);
  server.once("player/samplematch", {.val = "busy", .code = 9});
  tapIn();
  endFirstMatch();
  c.tap("button2");
  c.seconds(1);
  EXPECT_EQ(screen(), Login.path) << "must not return to the finished match";
  asked();
  tapIn();
  EXPECT_THAT(asked(), ElementsAre("player", "player/getEnterSenceList"));
  EXPECT_THAT(publisher.last("SDK_PushUserOp"),
              ElementsAre("Login", "trial-7", "none", 20, 1, "Server 1", 1200));
  endFirstMatch();
  EXPECT_EQ(screen(), CrestCreation.path);
}

TEST_F(GameEntry, LoggingInAgainWithAnIncompleteServerListCreatesNoSecondClub) {
  resetClubCreation(account);
  begin();
  c.tap("loginBtn");
  c.seconds(1);
  server.on("device", {.val = {{"servers", Value::list({{{"id", 1}, {"name", "Server 1"}}})}}});
  server.once("player", {.val = "busy", .code = 9});
  tapIn();
  endFirstMatch();
  c.tap("button2");
  c.seconds(1);
  ASSERT_EQ(screen(), Login.path);
  asked();
  tapIn();
  EXPECT_THAT(asked(), ElementsAre("player", "player/getEnterSenceList"));
}

TEST_F(GameEntry, ANewPlayerCanNameTheClubBeforeTheFirstMatch) {
  resetClubCreation(account);
  begin();
  c.tap("loginBtn");
  c.seconds(1);
  go(login::CreateRole);
  c.seconds(1);
  c.type("roleName", "Ann's");
  c.tap("createBtn");
  c.seconds(1);
  EXPECT_EQ(server.last().path, "a/create");
  EXPECT_EQ(server.last().body()["name"], "Ann's");
  endFirstMatch();
  EXPECT_EQ(screen(), CrestCreation.path);
}

TEST_F(GameEntry, ALoginReplyWithoutPlayerDataDoesNotStartClubCreation) {
  begin();
  server.once("player", {.val = Value::record()});
  tapIn();
  c.tap("button2");
  c.seconds(1);
  EXPECT_EQ(screen(), Login.path);
  tapIn();
  EXPECT_EQ(screen(), Home.path);
}

TEST_F(GameEntry, RecommendsTheFirstServerToNewPlayers) {
  begin();
  const auto place = [](int id) {
    return Value{{"id", id}, {"name", id}, {"player", {{"name", "Ann"}, {"token", "T"}}}};
  };
  login::LoginModel::setServers(Value::list({place(1), place(2)}));
  login::LoginModel::setCurrentServer(login::LoginModel::getServers()[1]);
  login::LoginModel::getAccount().set("isFirstLogin", true);
  tapIn();
  c.tap("button1");
  c.seconds(1);
  EXPECT_EQ(c.text("serverName"), "1");
  EXPECT_EQ(screen(), Login.path);
  tapIn();
  EXPECT_EQ(screen(), Home.path);
}

TEST_F(GameEntry, ATapRetriesLoadingTheServerListAfterAnError) {
  server.once("device", {.code = 9});
  resetClubCreation(account);
  begin();
  c.tap("button2");
  c.seconds(1);
  tapIn();
  EXPECT_THAT(asked(), ElementsAre("device", "device"));
  ASSERT_TRUE(c.isVisible("loginBtn"));
  c.back();
  c.seconds(1);
  login::LoginModel::setAccount({});
  tapIn();
  EXPECT_TRUE(c.isVisible("loginBtn")) << "the login dialog must open again";
}

TEST_F(GameEntry, TheServerCanCorrectGameDataAtStartUp) {
  server.once("device", {.val = {{"jsonUpdate", {{"Item", {{"1001", {{"name", "Corrected"}}}}}}}}});
  begin();
  EXPECT_EQ(tables()["Item"]["1001"]["name"], "Corrected");
}

}  // namespace
}  // namespace club
