#include "features/explore/Explore.h"
#include "game/Screens.h"
#include "libs/Durations.h"
#include "support/ClubTest.h"

namespace club::explore {
namespace {

struct ExploreTest : ClubTest {};

// The exact minimum of points is enough. A rank without a qualified player stays empty.
TEST_F(ExploreTest, EachRankRequiresAMinimumNumberOfPoints) {
  const ExplorationActivity exploration{
      {{"rankReward", Value::list({{{"topLimit", 2}, {"downLimit", 4}, {"visitThreshold", 50}},
                                   {{"topLimit", 1}, {"downLimit", 1}, {"visitThreshold", 100}}})}}};
  const Value ranking = {{"rankInfo", Value::list({{{"name", "Ann"}, {"visitPoint", 99}},
                                                   {{"name", "Bob"}, {"visitPoint", 50}},
                                                   {{"name", "Cat"}, {"visitPoint", 49}}})}};
  std::vector<std::string> names;
  for (const Value& row : exploration.board(ranking)) names.push_back(row["name"].text());
  names.resize(4);
  EXPECT_THAT(names, testing::ElementsAre("", "Bob", "", ""));
  EXPECT_EQ(exploration.board(ranking)[3]["visitPoint"], 50) << "the required points";
  EXPECT_TRUE(exploration.pointsNeededFor(5).isAbsent());
}

TEST_F(ExploreTest, PlayersOutsideTheTopFiftyOrWithoutPointsAreNotRanked) {
  for (const auto& [rank, points, told] :
       {std::tuple{1, 1'000, "1"}, {50, 1'000, "50"}, {51, 1'000, "Not ranked"}, {1, 0, "Not ranked"}}) {
    server.on("visit/getPlayerVisitRank", {.val = {{"rank", rank}, {"visitPoint", points}}});
    open(Activities, "TimeLimitVisit");
    EXPECT_EQ(c.text("ownRank"), told) << rank << " with " << points;
  }
}

TEST_F(ExploreTest, ExploringEarnsPointsThatUnlockChests) {
  open(Activities, "TimeLimitVisit");
  EXPECT_TRUE(c.isVisible("freeMark")) << c.tree();
  const double had = diamonds();
  tap("btnOne");
  EXPECT_EQ(c.text("ownPoints"), "Points: 10");
  EXPECT_GE(diamonds(), had) << "the first one is free";
  EXPECT_EQ(c.text("ownRank"), "Not ranked");
  c.back();
  waitUntilIdle();
  EXPECT_FALSE(c.isVisible("freeMark"));
  tap("btnTen");
  EXPECT_EQ(requestCount("visit/gacha"), 2);
  c.back();
  waitUntilIdle();
  EXPECT_EQ(c.text("ownPoints"), "Points: 110");
  const double before = diamonds();
  tap("pointScroll/1/enableObj");
  EXPECT_EQ(diamonds(), before + 40) << "the second chest must be open, too";
}

TEST_F(ExploreTest, BuyingTenTripsDoesNotUseUpTheFreeTrip) {
  open(Activities, "TimeLimitVisit");
  server.on("activity/activityList", {.val = "busy", .code = 9});  // this reply would update the points
  tap("btnTen");
  EXPECT_EQ(requestCount("visit/gacha"), 1);
  c.back();
  waitUntilIdle();
  EXPECT_TRUE(c.isVisible("freeMark")) << c.tree();
  tap("btnOne");
  c.back();
  waitUntilIdle();
  EXPECT_FALSE(c.isVisible("freeMark"));
}

TEST_F(ExploreTest, RefreshingUnlocksChestsEarnedOnAnotherDevice) {
  open(Activities, "TimeLimitVisit");
  EXPECT_FALSE(c.isVisible("pointScroll/0/enableObj")) << c.tree();
  club.state["TimeLimitVisit"].set("points", 50);  // earned on another phone
  tap("btnRefresh");
  EXPECT_TRUE(c.isVisible("pointScroll/0/enableObj")) << c.tree();
  EXPECT_FALSE(c.isVisible("pointScroll/1/enableObj"));
}

TEST_F(ExploreTest, ThePageShowsThatTheEventHasEnded) {
  open(Activities, "TimeLimitVisit");
  EXPECT_TRUE(c.isVisible("btnOne") && !c.isVisible("ended")) << c.tree();
  c.host().runFrame(10 * secondsPerDay);  // the next frames load the new day's events
  EXPECT_TRUE(!c.isVisible("btnOne") && !c.isVisible("btnTen") && c.isVisible("ended"));
}

TEST_F(ExploreTest, TheShowcaseOpensTheFootballersPage) {
  server.on("activity/activityList", {.val = {{"list", Value::list({{{"type", "TimeLimitVisit"},
                                                                     {"pictureType", 1},
                                                                     {"pictureID", "Ardoisier4"}}})}}});
  open(Activities, "TimeLimitVisit");
  tap("showBox");
  EXPECT_EQ(scenes().curSceneInfo()->path, CardDetail.path);
}

}  // namespace
}  // namespace club::explore
