#include <gtest/gtest.h>

#include "core/Tables.h"
#include "emulator/Version.h"
#include "match/coregame/MatchScene.h"
#include "sides/StoryMatch.h"
#include "support/Player.h"
#include "support/Texts.h"
#include "trial/GameServer.h"

namespace club {
namespace {

struct VideoList : View {};
REGISTER_VIEW(VideoList, "tests/BelowVideos", "Assets/Tests/BelowVideos.prefab");
struct BelowCtrl : CtrlOf<VideoList> {};
REGISTER_MODULE(BelowCtrl, "tests/BelowVideosCtrl");

Value video(int home, const Value& version) {
  return {{"vid", 7},
          {"cate", "ladder"},
          {"home", home},
          {"ver", version},
          {"p", {{"name", "Own"}, {"logo", "TavelorPlayer"}, {"score", 3}}},
          {"o", {{"name", "Other"}, {"score", 1}}}};
}

TEST(VideoReplay, ListsAllMatchesButReplaysOnlyThoseFromThisVersion) {
  GameServer server;
  Player c{server.options()};
  c.host().texts.setTable(english());
  const int version = emulator::coreGameVer;
  server.on("video/info", {.val = {{"list", Value::list({video(1, std::to_string(version)), video(0, version),
                                                         video(2, 99), video(1, "old"), video(1, {})})}}});
  c.open("tests/BelowVideosCtrl");
  const auto crest = [&](const char* path) { return dynamic_cast<Image&>(*c.find(path)).spriteOverride; };
  scenes().pushDialog("ui/controllers/videoReplay/VideoReplayCtrl");
  c.seconds(1);

  EXPECT_EQ(c.text("scrollView/0/matchName"), "Arena");
  EXPECT_EQ(c.text("scrollView/0/homeName"), "Own");
  EXPECT_EQ(c.text("scrollView/0/score"), "3 : 1");
  EXPECT_EQ(c.text("scrollView/1/homeName"), "Other");
  EXPECT_EQ(c.text("scrollView/1/score"), "1 : 3");
  EXPECT_EQ(crest("scrollView/0/homeTeamLogo"), crest("scrollView/1/awayTeamLogo"));
  EXPECT_NE(crest("scrollView/0/homeTeamLogo"), "");
  EXPECT_TRUE(c.isVisible("scrollView/1/btnReplay"));
  for (const char* expired : {"scrollView/2", "scrollView/3", "scrollView/4"}) {
    EXPECT_FALSE(c.isVisible(expired + std::string("/btnReplay")));
    EXPECT_TRUE(c.isVisible(expired + std::string("/videoExpiredSymbol")));
  }

  server.on("video/video", {.val = {{"video", sides::makeStoryMatchSetup(tables(), "Q101", 3, 5)}}});
  c.tap("scrollView/0/btnReplay");
  EXPECT_EQ(server.last().body()["vid"], 7);
  c.seconds(15);  // the loading screen
  const auto* match = match::MatchScene::current();
  ASSERT_NE(match, nullptr) << c.tree();
  EXPECT_TRUE(match->info->isReplay());
}

}  // namespace
}  // namespace club
