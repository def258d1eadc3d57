// A real match of the ladder, which is played and then watched again.
#include "features/ladder/Ladder.h"
#include "game/Screens.h"
#include "support/ClubTest.h"
#include "support/PlayThrough.h"
#include "trial/Matches.h"

namespace club::ladder {
namespace {

struct LadderMatch : ClubTest {
  void moveToThirdRank() {
    std::vector<Value>& order = club.modeState("ladder")["order"].mutableElements();
    std::swap(order[2], *std::ranges::find(order, club.info["_id"]));
  }
};

TEST_F(LadderMatch, AWinImprovesTheClubsRankAndCanBeWatchedAgain) {
  open(Home);
  open(Ladder);
  EXPECT_EQ(c.text("rank"), "27");
  planResult(club, 1, 0);
  tap("rivals/4/btnChallenge");
  ASSERT_TRUE(playThrough(c, Ladder.path)) << c.tree();
  waitUntilIdle();
  EXPECT_EQ(c.text("rank"), "22") << c.tree();
  EXPECT_EQ(requestCount("match/match"), 1);

  tap("btnRecords");
  EXPECT_TRUE(c.isVisible("records/0/winSymbol")) << c.tree();
  tap("records/0/btnView");
  ASSERT_TRUE(playThrough(c, MatchRecords.path)) << c.tree();
  EXPECT_EQ(requestCount("match/match"), 1) << "a replay must not count as another match";
}

TEST_F(LadderMatch, ExplainsWhyBeatingALowerRankedClubChangesNothing) {
  moveToThirdRank();
  open(Home);
  open(Ladder);
  planResult(club, 1, 0);
  tap("rivals/0/btnChallenge");
  ASSERT_TRUE(playThrough(c, Ladder.path)) << c.tree();
  waitUntilIdle();
  EXPECT_TRUE(c.hasText("your rank stays the same.")) << c.tree();
}

TEST_F(LadderMatch, ExplainsAnUnchangedRankEvenIfTheLadderScreenFailsToOpen) {
  moveToThirdRank();
  open(Home);
  open(Ladder);
  planResult(club, 1, 0);
  server.once("ladder/info", {.val = "busy", .code = 9});
  tap("rivals/0/btnChallenge");
  playThrough(c, Ladder.path);
  waitUntilIdle();
  const auto confirm = [this] {
    club::tap(*dialogs().topDialog()->find("button2"));
    waitUntilIdle();
  };
  confirm();  // "busy"
  EXPECT_TRUE(c.hasText("your rank stays the same.")) << c.tree();
  confirm();
  EXPECT_EQ(scenes().curSceneInfo()->path, Home.path);
}

}  // namespace
}  // namespace club::ladder
