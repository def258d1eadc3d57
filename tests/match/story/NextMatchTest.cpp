// Several matches in a row: the next match begins while the map is still showing the results of the last one.
#include "features/story/Play.h"
#include "game/Screens.h"
#include "game/account/LevelNotices.h"
#include "game/match/PlayMatch.h"
#include "support/ClubTest.h"
#include "support/PlayThrough.h"
#include "tessel/Request.h"
#include "trial/Matches.h"
#include "trial/story/Story.h"

namespace club::story {
namespace {

struct NextMatchTest : ClubTest {
  NextMatchTest() {
    reach(club, "Q103");
    logInAgain();
    open(Home);
    dialogs().closeScreenDialogs();
    open(StoryMap);
  }
  void hurryOn() {  // while the next stage's dialogue opens
    c.seconds(0.7);
    launch(play(selected()));
  }
  bool playsOne() {
    planResult(club, 3, 0);
    return playThrough(c, StoryMap.path);
  }
};

TEST_F(NextMatchTest, TheNextMatchCanStartAsSoonAsThePlayerClosesTheResult) {
  tap("startBtn");
  ASSERT_TRUE(playsOne());
  waitUntilIdle();
  club::tap(*c.find("confirmBtn"));
  hurryOn();
  EXPECT_TRUE(playsOne()) << c.tree();
  EXPECT_EQ(requestCount("match/match"), 2);
}

TEST_F(NextMatchTest, NoticesNeverCoverAMatchButAppearAfterIt) {
  server.pushWithEveryReply({{"letterUnread", 1}});
  tap("startBtn");
  ASSERT_TRUE(playsOne());
  waitUntilIdle();
  club::tap(*c.find("confirmBtn"));
  hurryOn();
  c.seconds(1);
  announceLevelUp({.befLvl = 40, .aftLvl = 41});
  c.seconds(1);
  EXPECT_FALSE(c.has("UserLevelUp")) << "the notice must not cover the match";
  planResult(club, 0, 3);
  ASSERT_TRUE(playThrough(c, StoryMap.path));
  c.seconds(1);
  EXPECT_TRUE(c.has("UserLevelUp")) << c.tree();
  c.seconds(10);
  EXPECT_TRUE(c.has("PlayerLetter")) << c.tree();
}

// The screen closes during a match, and ends all its tasks except the one that waits for the result.
TEST_F(NextMatchTest, ASeriesOfMatchesContinuesEvenIfTheScreenThatStartedItCloses) {
  int told = 0;
  scenes().curSceneInfo()->ctrl->run([&]() -> Task<> {
    for (int match = 0; match < 2; ++match) {
      const Reply accepted = co_await Request("quest/accept", {{"qid", "Q101"}});
      const Value result = co_await match::playMatch(accepted.val);
      told += result["settlement"].isRecord();
      co_await seconds(2);
    }
  });
  EXPECT_TRUE(playsOne());
  EXPECT_TRUE(playsOne());
  EXPECT_EQ(told, 2);
}

}  // namespace
}  // namespace club::story
