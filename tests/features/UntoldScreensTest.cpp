// Where the server refuses to tell how things stand, nobody says that there are no tries left, or sells what is free:
// he is back where he was, or on a page that says nothing of it, and may ask again.
#include "features/escorts/Escort.h"
#include "features/friends/Pages.h"
#include "features/ladder/Ladder.h"
#include "features/peak/Peak.h"
#include "features/training/Training.h"
#include "features/worldBoss/WorldBoss.h"
#include "game/Screens.h"
#include "support/ClubTest.h"

namespace club {
namespace {

struct Untold {
  const char* question;
  Target screen;
  const char* object = "";  // which would say something wrong
};

struct UntoldScreens : ClubTest, testing::WithParamInterface<Untold> {
  UntoldScreens() : ClubTest({.level = 40}) {
    c.open(Escorts);  // so that there are tours to look at
    open(Home);
  }

  bool isOpen() const {
    const auto top = scenes().getTopCtrl();
    return top && top->path == GetParam().screen.screen.path;
  }
  void ask() {
    go(GetParam().screen);
    settle();
  }
  void askInVain() {
    server.once(GetParam().question, {.val = "busy", .code = 9});
    ask();
    if (c.has("button2")) tap("button2");  // he has read it
  }
};

// A name of its own for each
std::string nameOf(const testing::TestParamInfo<Untold>& each) {
  const std::string path = each.param.screen.screen.path;
  return path.substr(path.rfind('/') + 1);
}

struct ScreensWithoutAnswer : UntoldScreens {};
TEST_P(ScreensWithoutAnswer, AreLeftAndOpenOnceItIsThere) {
  askInVain();
  EXPECT_FALSE(isOpen()) << c.tree();
  EXPECT_EQ(scenes().curSceneInfo()->path, Home.path);
  ask();
  EXPECT_TRUE(isOpen()) << c.tree();
}
INSTANTIATE_TEST_SUITE_P(, ScreensWithoutAnswer,
                         testing::Values(Untold{"littleGame/info", Training}, Untold{"peak/info", PeakSeries},
                                         Untold{"arena/info", Arena}, Untold{"transport/index", Escorts},
                                         Untold{"transport/express", escorts::RaidTarget("manager7", true)},
                                         Untold{"ladder/store", ladder::HonourShop},
                                         Untold{"honor/info", HonourPalace},
                                         Untold{"honor/info", TrophyRoom(0)},
                                         Untold{"rank/multiRanksInfo", Rankings},
                                         Untold{"transfer/info", TransferMarket},
                                         Untold{"activity/worldBossPlayerSort", worldBoss::Ranks(true)}),
                         nameOf);

struct PagesWithoutAnswer : UntoldScreens {
  bool isSaid() const {
    const std::string object = GetParam().object;
    return c.shown(object) && (!dynamic_cast<Text*>(&*c.find(object)) || !c.text(object).empty());
  }
};
TEST_P(PagesWithoutAnswer, SayNothingOfIt) {
  askInVain();
  EXPECT_FALSE(isSaid()) << c.tree();
  open(Home);
  ask();
  EXPECT_TRUE(isSaid()) << c.tree();
}
INSTANTIATE_TEST_SUITE_P(
    , PagesWithoutAnswer,
    testing::Values(Untold{"littleGame/rankInfo", training::Ranks(true), "own"},
                    Untold{"peak/rank", peak::Ranks(0), "ownLine/rank"},
                    Untold{"activity/worldBossInfo", Activities("WorldBoss"), "redPack"},
                    Untold{"activity/activityTimeLimitChallengeInfo", PowerTarget, "check"},
                    Untold{"activity/activityBeginnerCarnival", BeginnersCarnival, "progressNum"},
                    Untold{"friends/listFriends", friends::FriendListPage, "strengthTimes"},
                    Untold{"friends/index", friends::GiftsPage, "strengthLimit"}),
    nameOf);

}  // namespace
}  // namespace club
