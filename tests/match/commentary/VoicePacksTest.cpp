#include <gtest/gtest.h>

#include "features/home/HomeScreen.h"
#include "match/commentary/VoicePacks.h"
#include "tessel/Audio.h"
#include "tessel/Update.h"

namespace club::commentary {
namespace {

using namespace CommentResManager;

const std::string tarquell = "commentTarquell";

std::string fetched;
bool isThere, isOffered;

struct PackServer : Updater {
  bool canFetchPackage(const std::string& package) const override {
    return isOffered && package == "rescommentTarquell";
  }
  Task<bool> fetchPackage(std::string package, UpdateListener listener) override {
    fetched = package;
    co_await listener("cnt", {{"bytes", 1.5 * 1024 * 1024}});
    co_await listener("key", package);
    co_await listener("percent", 0.12345);
    co_await seconds(1);
    co_return isThere;
  }
};
REGISTER_MODULE(PackServer, "tessel/update", "test_packs");

HostOptions options() {
  HostOptions options;
  options.flags = {"test_packs"};
  return options;
}

struct VoicePacks : HomeScreen {
  VoicePacks() : HomeScreen(20, options()) {
    isThere = isOffered = true;
    open();
    server.on("player/setting", {.val = Value::record()});
    go(Settings);
    c.seconds(0.5);
    c.tap("btnVoicePacks");
    c.seconds(0.5);
  }
};

TEST_F(VoicePacks, CanBeDownloadedSelectedAndHeard) {
  EXPECT_TRUE(c.isVisible("scorllContent/0/inUseLabel")) << c.tree();
  c.tap("scorllContent/1/btnDownload");
  EXPECT_EQ(c.text("content"), "An update is ready (1.5 MB).");
  c.tap("button1");
  c.seconds(0.5);
  EXPECT_EQ(fetched, "rescommentTarquell");
  EXPECT_EQ(c.text("scorllContent/1/progressText"), "12.3%");
  c.seconds(1.5);
  EXPECT_EQ(getCurrentVoicePack(), "default") << "a download must not change the selected voice";

  c.tap("scorllContent/1/btnUse");
  EXPECT_TRUE(c.isVisible("scorllContent/1/inUseLabel"));
  EXPECT_TRUE(c.isVisible("scorllContent/0/btnUse"));
  EXPECT_EQ(assets().voicePackId, tarquell);
  c.tap("close");
  EXPECT_EQ(audio().getPlayer("commentTest")->clip,
            "Assets/MorvaneRes/Game/Audio/commentTarquell/TQLTest.mp3");
}

TEST_F(VoicePacks, UnavailablePacksAreNotOffered) {
  c.tap("close");
  c.seconds(0.5);
  isOffered = false;
  c.tap("btnVoicePacks");
  c.seconds(0.5);
  EXPECT_EQ(c.find("scorllContent")->children().size(), 1) << "only the built-in voice must be listed";
}

TEST_F(VoicePacks, AFailedDownloadCanBeRetried) {
  isThere = false;
  c.tap("scorllContent/1/btnDownload");
  c.tap("button1");
  c.seconds(1.5);
  EXPECT_EQ(c.toast(), "The download failed.");
  EXPECT_TRUE(c.isVisible("scorllContent/1/btnDownload"));
  EXPECT_EQ(getVoicePackStatus(tarquell), StatusType::NONE);
}

}  // namespace
}  // namespace club::commentary
