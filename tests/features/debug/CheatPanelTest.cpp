#include <gmock/gmock.h>

#include "core/Config.h"
#include "game/account/LoginId.h"
#include "support/Player.h"
#include "tessel/Startup.h"
#include "trial/GameServer.h"
#include "trial/TrialClub.h"

namespace club::debug {
namespace {

struct DebugPanel : testing::Test {
  GameServer server;
  Player c{server.options(
      {.startSession = startUp,
       .nativeEventAnswers = {{"GetUDID", "u-secret"}, {"GetPhoneType", "Model 5"}},
       .debugAccessCodes = {{"permission", "ABCD"}, {"command", "ABCDAAAAB"}, {"device", "ABCDAAAACC"}}})};

  void SetUp() override {
    TrialClub().serve(server);
    c.seconds(1);
    c.tap("bO");
  }
  void typeCode(std::string_view code) {
    for (const char letter : code) c.tap(std::string("b") + letter);
  }
  void order(const std::string& command) {
    c.type("inputArea/input", command);
    c.tap("bO");
  }
};

TEST_F(DebugPanel, RequiresPermissionFromTheServer) {
  typeCode("ABCDAAAAB");
  EXPECT_FALSE(c.isVisible("inputArea")) << "the server has not allowed it";

  server.on("device/cheat", {.val = {{"allow", true}}});
  server.once("device/cheat", {.fault = ConnectionFault::RequestLost});
  c.tap("bO");
  c.tap("bO");
  typeCode("ABCD");
  c.seconds(4);
  typeCode("AAAAB");
  EXPECT_TRUE(c.isVisible("inputArea")) << "asked once more after the network had failed";
  order("run");
  EXPECT_EQ(c.toast(), "cheat_noScripts");
  EXPECT_EQ(server.last().path, "device/cheat");
  EXPECT_FALSE(c.isVisible("inputArea"));

  typeCode("ABCD");
  c.frames(3);
  typeCode("AAAAB");
  order("switchserver:http://other.test");
  EXPECT_EQ(config().accountServerUrl, "http://other.test/");
}

TEST_F(DebugPanel, ChecksPermissionEachTimeTheCodeIsEntered) {
  server.on("device/cheat", {.val = {{"allow", true}}});
  typeCode("ABCD");
  c.frames(3);
  server.on("device/cheat", {.val = {{"allow", false}}});
  for (int i = 0; i < 2; ++i) c.tap("bO");
  typeCode("ABCD");
  c.frames(3);
  typeCode("AAAAB");
  EXPECT_FALSE(c.isVisible("inputArea"));
}

TEST_F(DebugPanel, ShowsDeviceDetailsWithoutSecrets) {
  typeCode("ABCDAAAACC");
  EXPECT_THAT(c.text("info"), testing::HasSubstr("Model 5"));
  for (const std::string& secret : {std::string("u-secret"), morvid()})
    EXPECT_THAT(c.text("info"), testing::Not(testing::HasSubstr(secret)));
  c.seconds(16);
  EXPECT_FALSE(c.isVisible("infoArea"));
}

}  // namespace
}  // namespace club::debug
