// Ranks on the ladder
#include "libs/Durations.h"
#include "trial/Managers.h"
#include "trial/ModeTest.h"
#include "trial/rank/Ranking.h"

namespace club {
namespace {

using LadderTest = ModeTest;

TEST_F(LadderTest, ANewPlayersFirstLadderRankDependsOnHisLevel) {
  for (const int level : {1, 20, 40}) {
    const TrialClub newcomer{level};
    newcomer.serve(server);
    const Value order = newcomer.modeState("ladder")["order"];
    const int rank = rankOf(order, newcomer.info["_id"]);
    EXPECT_GE(managerLevelOf(order[rank - 2]), level);
    EXPECT_EQ(order.size(), managerCount + 1);
    if (rank <= managerCount) EXPECT_LT(managerLevelOf(order[rank]), level);
  }
}

TEST_F(LadderTest, OtherManagersOvertakeAnAbsentPlayerOnTheLadder) {
  const Value ladder = club.modeState("ladder"), order = ladder["order"];
  swapRanks(order, 6, rankOf(order, club.info["_id"]));
  ask(server, "ladder/info");
  const auto others = [&] {
    const Value all = order.clone();
    std::erase(all.mutableElements(), club.info["_id"]);
    return all;
  };
  const Value before = others();
  for (int each = 0; each < 3; ++each) planResult(club, 0, 1);
  c.host().time.unixTime += 5 * secondsPerDay;
  EXPECT_EQ(ask(server, "ladder/info").val["rank"], 6 + 3);
  EXPECT_NE(others(), before);
  const Value records = ask(server, "ladder/record").val;
  ASSERT_EQ(records.size(), 3);
  EXPECT_EQ(records[0]["rankChg"], -1);
  EXPECT_TRUE(ask(server, "ladder/video", {{"vid", records[0]["vid"]}}).val["opponent"].isRecord());
}

}  // namespace
}  // namespace club
