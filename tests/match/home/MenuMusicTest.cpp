#include "game/Screens.h"
#include "support/ClubTest.h"
#include "support/PlayThrough.h"
#include "tessel/Audio.h"
#include "trial/Matches.h"

namespace club {
namespace {

struct MenuMusicTest : ClubTest {
  static std::string heard() {
    const auto music = audio().getPlayer();
    return music->isPlaying() ? music->clip : "";
  }
};

TEST_F(MenuMusicTest, KeepsPlayingBetweenMenusAndResumesAfterAMatch) {
  open(Home);
  const std::string atHome = heard();
  EXPECT_NE(atHome, "");
  for (const ScreenCall& menu : {ScreenCall(Shop), ScreenCall(LineUp), ScreenCall(Ladder)}) {
    go(menu);
    waitUntilIdle();
    EXPECT_EQ(heard(), atHome) << menu.screen.path;
  }
  planResult(club, 1, 0);
  tap("rivals/4/btnChallenge");
  c.seconds(2);
  EXPECT_EQ(heard().find("HomeBgm"), std::string::npos);
  ASSERT_TRUE(playThrough(c, Ladder.path)) << c.tree();
  EXPECT_THAT(heard(), testing::HasSubstr("HomeBgm"));
}

}  // namespace
}  // namespace club
