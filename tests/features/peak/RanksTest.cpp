#include "features/peak/Peak.h"
#include "support/ClubTest.h"

namespace club::peak {
namespace {

struct PeakRanksTest : ClubTest {
  static Value row(const Value& pid, int rank, int count) {
    return {{"pid", pid},   {"sid", 2},           {"name", "Rovers"},   {"lvl", 30},
            {"rank", rank}, {"peakCount", count}, {"serverName", "Far"}};
  }
  const Value me = club.info["_id"];
};

TEST_F(PeakRanksTest, ReturningToTheLiveRankingReloadsIt) {
  server.on("peak/seasonRank",
            {.val = {{"player", {{"rank", 0}, {"peakCount", 4}}},
                     {"rankList", Value::list({row("manager7", 2, 8), row("manager3", 1, 9)})},
                     {"historyRankList", Value::record({{"6", Value::list({row(me, 5, 3)})}})}}});
  server.on("peak/rank", {.val = {{"rankList", Value::list({row("manager3", 1, 0)})}}});
  open(Ranks, 12);
  EXPECT_EQ(c.text("managers/0/serverName"), "Far") << c.tree();
  EXPECT_EQ(c.text("ownLine/rank"), "Not ranked");
  EXPECT_EQ(c.text("ownLine/score"), "12") << "of the day before";

  tap("seasons/1");
  EXPECT_EQ(c.text("managers/1/score"), "8");
  EXPECT_EQ(c.text("ownLine/rank"), "Not ranked");
  EXPECT_EQ(c.text("ownLine/score"), "4");
  tap("managers/0/btnViewDetail");
  EXPECT_EQ(lastRequest("peak/viewOpponent")["pid"], "manager3");
  c.back();

  tap("seasons/2");
  EXPECT_EQ(c.text("title"), "Season 6");
  EXPECT_EQ(c.text("ownLine/rank"), "5");
  EXPECT_EQ(requestCount("peak/rank"), 1);
  tap("seasons/0");
  EXPECT_EQ(requestCount("peak/rank"), 2);
}

TEST_F(PeakRanksTest, TheCurrentSeasonHasNoTabUntilItsRankingHasEntries) {
  server.on("peak/seasonRank", {.val = {{"rankList", Value::list()}}});
  open(Ranks, 0);
  EXPECT_EQ(c.find("seasons")->children().size(), 1u) << c.tree();
}

}  // namespace
}  // namespace club::peak
