#include "game/account/LevelNotices.h"
#include "game/account/LevelUp.h"
#include "support/Player.h"
#include "trial/GameServer.h"

namespace club {
namespace {

struct LevelUp : testing::Test {
  GameServer server;
  Player c{server.options()};
  int ended = 0;

  LevelUp() {
    events().addEvent(LevelUpAndFunctionNoticeEnd, [this] { ++ended; });
  }
  void rise(int before, int now) {
    announceLevelUp({before, now, 20, 60});
    c.frames(2);
  }
};

TEST_F(LevelUp, ThePageShowsTheNewLevelAndThenClosesByItself) {
  rise(2, 4);
  EXPECT_EQ(c.text("befSp"), "20");
  EXPECT_EQ(c.text("aftCount"), "106");
  EXPECT_EQ(c.text("tip"), "Reach Squad Lv.5 to unlock Transfer Market");
  const auto number = c.find("level4");
  EXPECT_EQ(c.find("pointer")->rotation, 0);
  c.seconds(1.75);
  EXPECT_GT(number->position.x, 0) << "the number must still be moving";
  EXPECT_NE(c.find("pointer")->rotation, 0) << "kicked";
  c.seconds(0.85);
  EXPECT_NEAR(number->position.x, 0, 15);
  EXPECT_EQ(ended, 0);
  c.seconds(1.5);
  EXPECT_FALSE(c.has("befSp"));
  EXPECT_EQ(ended, 1) << "must close by itself if nothing was unlocked";
}

TEST_F(LevelUp, AnnouncesEachUnlockedFeature) {
  rise(10, 16);
  c.tap("shadow");
  c.seconds(1.7);
  EXPECT_EQ(server.received.size(), 3u)
      << "features that were open before or have no notice must send no request";
  for (const char* title : {"Training Base Unlocked!", "Skill Upgrade Unlocked!", "Arena Unlocked!"}) {
    EXPECT_EQ(c.text("optionTitleText"), title);
    EXPECT_EQ(ended, 0);
    c.tap("comfirm");
  }
  EXPECT_EQ(ended, 1);
}

TEST_F(LevelUp, AnnouncesAFeatureOnlyAtTheLevelThatUnlocksIt) {
  for (const int level : {15, 16}) {  // the level that unlocks the ladder, and the next one
    server.received.clear();
    rise(level - 1, level);
    c.tap("shadow");
    c.seconds(1.7);
    EXPECT_EQ(server.received.size(), level == 15) << level;
    if (c.has("comfirm")) c.tap("comfirm");
  }
}

}  // namespace
}  // namespace club
