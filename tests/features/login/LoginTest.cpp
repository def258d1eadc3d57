#include <gmock/gmock.h>

#include "core/Config.h"
#include "features/login/LoginModel.h"
#include "features/login/Requests.h"
#include "game/Screens.h"
#include "game/account/LoginId.h"
#include "game/requests/Shared.h"
#include "libs/Debug.h"
#include "support/LoopbackServer.h"
#include "support/Player.h"
#include "support/Publisher.h"
#include "support/Texts.h"
#include "tessel/Api.h"
#include "tessel/Startup.h"
#include "tessel/StoreKeys.h"
#include "trial/TrialClub.h"

namespace club::login {
namespace {

TEST(LoginModel, FindsTheServersWithThePlayersClubs) {
  Client c;
  int told = 0;
  events().addEvent(CurrentServerChanged, [&](const Value&) { ++told; });
  LoginModel::setCurrentServer();
  EXPECT_EQ(told, 0);
  const Value club = {{"name", ""}, {"token", "T"}}, nameless = {{"token", "T"}};
  LoginModel::setServers(Value::list({{{"id", 1}, {"url", "http://one/"}, {"player", nameless}},
                                      {{"id", 2}, {"url", "http://two/"}, {"player", club}},
                                      {},
                                      {{"id", 4}}}));
  LoginModel::setServers("no list");
  EXPECT_EQ(LoginModel::getServers().size(), 2) << "up to the first gap";
  ASSERT_EQ(LoginModel::getServersWithClub().size(), 1);
  EXPECT_EQ(LoginModel::getServersWithClub()[0]["id"], 2);
  LoginModel::setCurrentServer();
  EXPECT_EQ(config().gameServerUrl, "http://one/");
  LoginModel::setCurrentServer(LoginModel::getServersWithClub()[0]);
  EXPECT_EQ(config().gameServerUrl, "http://two/");
  EXPECT_EQ(LoginModel::getRoleToken(), "T");
  EXPECT_EQ(told, 2);
}

TEST(SDKLoginView, TheLoginButtonAsksThePublisherToLogThePlayerIn) {
  Publisher publisher;
  HostOptions options;
  options.handleNativeEvent = publisher.side();
  Player c(options);
  stage().root().add(modules().make<View>("ui/scene/login/SDKLoginView"));
  c.frames(2);
  publisher.asked.clear();
  c.tap("confirmBtn");
  EXPECT_EQ(publisher.asked, std::vector<std::string>{"SDK_Login"});
}

// Uses a real connection. The login continues after a failure in the middle of a reply.
TEST(Login, RetryingAfterAnInterruptedReplyCompletesTheLogin) {
  GameServer game;
  LoopbackServer connection(game);
  HostOptions options = connection.options();
  options.startSession = startUp;
  Player c(options);
  c.host().texts.setTable(english());
  const TrialClub account;
  account.info.set("token", "second");
  const Value club = {{"name", "Ann"}, {"token", "first"}};
  const Value server = {{"id", 2}, {"url", connection.address() + "two/"}, {"player", club}};
  game.on("device", {.val = {{"servers", Value::list({{{"id", 1}}, server})}, {"account", {{"aid", 9}}}},
                     .gzip = true});
  game.on("two/player", {.val = account.reply()});
  game.once("two/player/getEnterSenceList",
            {.val = {{"opened", true}}, .fault = ConnectionFault::ReplyTruncated});

  c.seconds(1);
  c.tap("touchArea");
  EXPECT_EQ(c.text("content"), "No connection. Please check your network.");
  c.tap("button1");

  EXPECT_EQ(scenes().curSceneInfo()->path, Home.path);
  EXPECT_EQ(stored::PlayerInfo.get()["name"], "Harbour Town");
  std::vector<std::string> road;
  for (ServerRequest& each : game.received)
    road.push_back(each.path + ' ' + each.form["seq"] + '/' + each.form["rseq"] + ' ' + each.form["t"]);
  road.resize(4);  // the home screen sends more requests
  EXPECT_THAT(road, testing::ElementsAre("device 1/1 ", "two/player 2/2 first",
                                         "two/player/getEnterSenceList 3/3 second",
                                         "two/player/getEnterSenceList 3/4 second"));
}

TEST(Login, AsksForANameIfTheClubHasNone) {
  GameServer server;
  HostOptions options = server.options();
  options.startSession = startUp;
  Player c(options);
  const TrialClub club;
  club.info.set("name", "");
  club.serve(server);
  c.seconds(1);
  c.tap("touchArea");
  EXPECT_EQ(scenes().curSceneInfo()->path, NameCreation.path);
}

// A damaged list of servers may lack the player's club, so he looks like a new player.
TEST(Login, DoesNotCreateASecondClubAfterADamagedReply) {
  const Value account = {{"aid", 1}}, place = {{"id", 1}, {"url", GameServer::address}};
  const auto placeWith = [&](const Value& club) {
    const Value server = place.clone();
    server.set("player", club);
    return Value::list({server});
  };
  for (const Value& servers : {Value(), Value("x"), Value::list({"x", place}), placeWith({{"pid", 7}}),
                               placeWith({{"name", "Ann"}, {"token", ""}})}) {
    SCOPED_TRACE(toJson(servers));
    GameServer server;
    HostOptions options = server.options();
    options.startSession = startUp;
    Player c(options);
    TrialClub().serve(server);
    server.once("device", {.val = {{"servers", servers}, {"account", account}}});
    c.seconds(1);
    for (int taps = 0; taps < 9 && scenes().curSceneInfo()->path != Home.path; ++taps)
      if (c.has("loginBtn"))
        c.back();  // the player has no password
      else
        c.tap(c.has("button2") ? "button2" : "touchArea");
    EXPECT_EQ(scenes().curSceneInfo()->path, Home.path);
    for (const ServerRequest& asked : server.received) EXPECT_NE(asked.path, "a/create");
  }
}

TEST(Login, KeepsSecretsOutOfTheLog) {
  GameServer game;
  Player c(game.options());
  const std::string password = R"(pass-1, "pass-2" \pass-3)";
  game.on("a/ebind", {.val = {{"account", {{"aid", 9}, {"password", password}}}}});
  game.on("player", {.val = {{"info", {{"name", "Ann"}, {"token", "token-1 token-2"}}}}});
  game.on("mail/", {.val = R"(no mail for {"token":"token-1 token-2"})", .code = 5});
  testing::internal::CaptureStdout();
  launch([&]() -> Task<> {
    co_await login::eBind("a@b", password);
    co_await login::unitedlogin("sdk", "u1", "store", {}, {{"id", 1}, {"proof", "proof-1"}});
    co_await login::player();
    dump(stored::PlayerInfo.get(), "player");
    co_await req::mail();
  });
  c.seconds(2);
  const std::string log = testing::internal::GetCapturedStdout() + c.errors();
  EXPECT_EQ(game.received.size(), 4);
  EXPECT_THAT(log, testing::HasSubstr("a/ebind"));
  for (const std::string& secret :
       {std::string("pass-"), std::string("token-"), std::string("proof-"), std::string("a@b"), morvid()})
    EXPECT_EQ(log.find(secret), log.npos) << secret << " in\n" << log;
}

}  // namespace
}  // namespace club::login
