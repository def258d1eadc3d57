#include "features/home/HomeBars.h"
#include "game/account/LevelNotices.h"
#include "game/account/PlayerInfoModel.h"
#include "support/Account.h"
#include "support/Player.h"
#include "tessel/Request.h"
#include "trial/GameServer.h"
#include "trial/TrialClub.h"

namespace club::home {
namespace {

struct HomeBars : testing::Test {
  GameServer server;
  Player c{server.options({.flags = {"guideOpen"}})};
  TrialClub club{4};

  struct Street : View {
    Ui<HomeInfoBar> infoBar{this, "infoBar"};
    Ui<HomeMenuBar> menu{this, "menu"};
  };

  void open() {
    applyAccount(club.reply());
    c.open<Street>();
    c.frames(2);
  }
  const Image& image(const char* name) const { return dynamic_cast<Image&>(*c.find(name)); }
};

TEST_F(HomeBars, ShowTheClubsNameLevelAndExperience) {
  club.info.set("exp", 0);
  open();
  EXPECT_EQ(c.text("playerName"), "Harbour Town");
  EXPECT_EQ(c.text("playerLevel"), "Lv:4");
  const auto bar = c.find("expBarRect");
  EXPECT_EQ(bar->size.x, 0);
  EXPECT_DOUBLE_EQ(bar->position.x, 16.2);
  PlayerInfoModel().setExp(PlayerInfoModel().getLevelUpExp());
  EXPECT_EQ(bar->size.x, c.find("expRect")->size.x);
  EXPECT_EQ(bar->position.x, 5);
}

TEST_F(HomeBars, ShowMarkupInTheClubsNameAsPlainText) {
  club.info.set("name", "<size=900>FC");
  open();
  EXPECT_EQ(withoutMarkup(c.text("playerName")), "<size=900>FC");
}

TEST_F(HomeBars, ASpecialKitsCrestReplacesTheClubsCrest) {
  open();
  EXPECT_FALSE(c.isVisible("sign"));
  PlayerInfoModel().setSpecialKit("Tavelor");
  EXPECT_TRUE(c.isVisible("sign"));
  EXPECT_EQ(image("logo").spriteOverride, "Assets/MorvaneRes/Game/UI/Common/Images/TeamIcon/TavelorLogo.png");
  EXPECT_EQ(image("menuBar").spriteOverride, "Assets/MorvaneRes/Game/UI/Scene/Home/Res/Side_Bar3.png");
}

TEST_F(HomeBars, TheTransferMarketUnlocksAtLevelFive) {
  open();
  EXPECT_FALSE(c.isVisible("btnItem"));
  PlayerInfoModel().setLevel(5);
  sendSafely(UserLevelUp, {4, 5, 0, 0});
  EXPECT_TRUE(c.isVisible("btnItem"));
}

TEST_F(HomeBars, RedDotsDoNotChangeDuringTheTutorial) {
  club.player.set("cards", Value::record());
  open();
  EXPECT_FALSE(c.isVisible("playersRedPoint"));
  EXPECT_FALSE(c.isVisible("rewardRedPoint"));
  const auto push = [&](int rewards) {
    server.pushWithEveryReply({{"reward", rewards}});
    launch([]() -> Task<> { co_await Request("any").asQuery(); });
    c.frames(3);
  };
  push(2);
  EXPECT_TRUE(c.isVisible("rewardRedPoint"));
  stored::PlayerGuide.set({{"main", 1100}});
  push(0);
  EXPECT_TRUE(c.isVisible("rewardRedPoint")) << "red dots don't change during the tutorial";
}

}  // namespace
}  // namespace club::home
