// Login with the publisher's software, from its window to the home screen, and leaving the game.
#include <gmock/gmock.h>

#include <algorithm>

#include "core/Config.h"
#include "features/login/LoginModel.h"
#include "features/login/LoginSession.h"
#include "game/Screens.h"
#include "support/Player.h"
#include "support/Publisher.h"
#include "support/Texts.h"
#include "tessel/Startup.h"
#include "tessel/StoreKeys.h"
#include "trial/GameServer.h"
#include "trial/TrialClub.h"

namespace club {
namespace {

using testing::ElementsAre;

struct PublisherLogin : testing::Test {
  GameServer server;
  Publisher publisher;
  std::vector<std::string> flags{"sdk_orv_android"};
  std::unique_ptr<Player> c;

  void begin() {
    publisher.on("SDK_HasAccountSystem", [](const Args&) -> Value { return true; });
    c = std::make_unique<Player>(
        server.options({.startSession = startUp, .flags = flags, .handleNativeEvent = publisher.side()}));
    c->host().texts.setTable(english());
    TrialClub().serve(server);
    c->seconds(1);
  }
  void signIn() {
    natevt().sendToClientNextFrame("Dist_LoginSuccess_ORV",
                                   {"p1", "proof", "u7", "store", "", {}, {}, "0", {}});
    c->seconds(1);
  }
  int asked(const char* event) {
    return static_cast<int>(std::ranges::count(publisher.asked, std::string(event)));
  }
};

TEST_F(PublisherLogin, AlsoLogsInToTheAccountServer) {
  begin();
  EXPECT_EQ(asked("SDK_Login"), 1);
  signIn();
  const Value body = server.last().body(),
              proof = {{"uid", "u7"}, {"accessToken", "proof"}, {"productId", "p1"}};
  EXPECT_EQ(server.last().path, "a/login");
  EXPECT_EQ(body["cuid"], "u7") << "without a channel user, the user id must be sent";
  EXPECT_EQ(body["uinfo"], proof);
  EXPECT_EQ(login::loginSession().openId, "u7");
  EXPECT_TRUE(login::loginSession().isQQ);
  EXPECT_TRUE(c->isVisible("logoutButton")) << "the first login must show no notices";
  EXPECT_FALSE(dialogs().topDialog());
  signIn();
  EXPECT_EQ(server.last().path, "device/bulletin");
}

TEST_F(PublisherLogin, WaitsUntilTheDeviceIsRegistered) {
  server.once("device", {.val = {}, .delay = 3});
  begin();
  signIn();
  EXPECT_EQ(asked("SDK_GetProducts"), 1);
  EXPECT_NE(server.last().path, "a/login");
  c->seconds(3);
  EXPECT_EQ(server.last().path, "a/login");
}

TEST_F(PublisherLogin, ALogoutRestartsTheGameOnlyOnce) {
  publisher.on("SDK_Logout", [](const Args&) -> Value {
    natevt().sendToClientNextFrame("Dist_Logout", {});
    return {};
  });
  begin();
  signIn();
  publisher.asked.clear();
  config().resourceVersions.set("cards", 5);
  c->tap("clearDataButton");
  c->seconds(3);
  EXPECT_EQ(asked("SDK_Logout"), 2) << "the player and the restart must each log out";
  EXPECT_FALSE(config().resourceVersions.has("cards"));
  EXPECT_EQ(scenes().curSceneInfo()->path, Login.path);
}

TEST_F(PublisherLogin, TappingTheScreenAfterAFailedLoginTriesToLogInAgain) {
  flags = {"lang_orv", "sdk_orv_android"};
  begin();
  signIn();
  EXPECT_EQ(server.last().path, "device/bulletin") << "the first login must show the notices, too";
  c->tap("closeBtn");
  c->seconds(1);
  natevt().sendToClientNextFrame("Dist_LoginFailed", {});
  c->frames(2);
  publisher.asked.clear();
  c->tap("touchArea");
  EXPECT_EQ(asked("SDK_Login"), 1);
  EXPECT_EQ(scenes().curSceneInfo()->path, Login.path);
}

TEST_F(PublisherLogin, ThePlayerCanStartAfterTheNoticesEvenIfThePublisherReportedNoLogin) {
  flags = {"lang_orv", "sdk_orv_android"};
  begin();
  signIn();
  login::loginSession().isSignedInWithPublisher = false;
  c->tap("closeBtn");
  c->seconds(1);
  c->tap("touchArea");
  c->seconds(1);
  EXPECT_EQ(scenes().curSceneInfo()->path, Home.path);
}

TEST_F(PublisherLogin, ReportsTheClubAndItsServerToThePublisher) {
  flags = {"lang_orv", "sdk_orv_android"};
  begin();
  signIn();
  c->tap("closeBtn");
  c->seconds(1);
  c->tap("selectServerButton");
  c->seconds(1);
  login::LoginModel::getServers()[0].set("id", 7);  // lower ids are test servers
  c->tap("accountList/0");
  c->seconds(1);
  EXPECT_THAT(publisher.last("SDK_PushUserOp"),
              ElementsAre("SelectRole", "trial-7", "Harbour Town", "20", 7, "Server 1", 7, "Server 1", 0, 0));
  publisher.asked.clear();
  c->tap("touchArea");
  c->seconds(1);
  EXPECT_EQ(scenes().curSceneInfo()->path, Home.path);
  EXPECT_EQ(asked("SDK_PushUserOp"), 3) << "must report the login and two milestones";
  EXPECT_THAT(publisher.last("SDK_PushUserOp"),
              ElementsAre("ADJUST_ENTER_GAME_Android", "trial-7", "Harbour Town", "20", 7, "Server 1", 7,
                          "Server 1", 0, 1200));
}

TEST_F(PublisherLogin, TheGameShowsItsExitDialogOnlyWhenThePublisherRequestsIt) {
  flags = {"sdk_orv_android", "androiddelay"};
  begin();
  const auto press = [&] {
    c->host().pressBackKey();
    c->seconds(0.5);
  };
  press();
  press();
  EXPECT_EQ(asked("SDK_Exit"), 1) << "must ask only once at a time";
  EXPECT_FALSE(dialogs().topDialog());
  natevt().sendToClientNextFrame("Dist_ShowExitConfirm", {});
  natevt().sendToClientNextFrame("Dist_ShowExitConfirm", {});
  c->seconds(0.5);
  EXPECT_EQ(c->text("content"), "Do you want to leave the game?");
  press();
  EXPECT_FALSE(dialogs().topDialog());
  natevt().sendToClientNextFrame("Dist_CanShowSDKExit", {});
  c->frames(2);
  press();
  EXPECT_EQ(asked("SDK_Exit"), 2);
}

TEST_F(PublisherLogin, ThePublisherSuppliesTheAccountServersAddressAndTheProductList) {
  publisher.on("SDK_GetMetaData", [](const Args& args) -> Value {
    return args[0] == "ACCOUNT_URL" ? "http://game.test/own" : "";
  });
  server.on("own/device", ServerReply{});
  begin();
  EXPECT_EQ(config().accountServerUrl, "http://game.test/own/");
  EXPECT_TRUE(natevt().trig("GetProducts").isAbsent());
  natevt().trig("SDK_OfferProducts", R"([{"itemId":"a","price":1},{"itemId":"a","price":2}])");
  natevt().trig("SDK_OfferProducts");
  EXPECT_EQ(natevt().trig("GetProducts")["a"]["price"], 2);
}

}  // namespace
}  // namespace club
