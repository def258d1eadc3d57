#include "features/carnival/Carnival.h"
#include "game/Screens.h"
#include "game/redDot/ReqEventModel.h"
#include "libs/Durations.h"
#include "support/ClubTest.h"

namespace club::carnival {
namespace {

struct CarnivalTest : ClubTest {
  explicit CarnivalTest(int level = 20) : ClubTest({.level = level}) {
    stored::IsBeginnerCarnivalOpen.set(true);
  }
  void reopen(double secondsAfterItBegan) {
    club.modeState("welcome").set("began", server.now() - secondsAfterItBegan);
    open(BeginnersCarnival);
  }
};

TEST_F(CarnivalTest, TasksAndMilestonesAreRewardedOnlyOnce) {
  open(BeginnersCarnival);
  const double had = diamonds();
  server.once("activity/receive", {.fault = ConnectionFault::ReplyLost});
  tap("detailScroll/0/btnOperate");
  tap("button1");  // sends the request again
  EXPECT_EQ(diamonds(), had + 5) << c.tree();
  c.back();
  waitUntilIdle();
  server.once("activity/activityBeginnerCarnivalTotal", {.fault = ConnectionFault::ReplyLost});
  tap("progressScroll/0/btnEnable");
  tap("button1");
  EXPECT_EQ(diamonds(), had + 55);
  c.back();
  waitUntilIdle();
  EXPECT_TRUE(c.isVisible("progressScroll/0/getObj"));

  tap("labelRect/3");
  EXPECT_EQ(c.text("detailScroll/0/lockText"), "Unlocks later");
  tap("labelRect/4");
  EXPECT_TRUE(c.isVisible("labelRect/3/selectObj")) << "later days can't be viewed yet";

  reopen(8 * secondsPerDay - 5);
  c.seconds(6);
  for (const char* late :
       {"progressScroll/1/btnEnable", "progressScroll/3/btnDisable", "detailScroll/0/btnOperate"}) {
    tap(late);
    EXPECT_EQ(c.toast(), "The carnival is over.") << late;
    c.seconds(2);
  }
  EXPECT_EQ(diamonds(), had + 55);
}

TEST_F(CarnivalTest, TheRewardCounterIncludesOnlyRewardsThatCanBeCollected) {
  const auto waiting = [] { return ReqEventModel::getInfo("BeginnerCarnivalSelf").num(); };
  open(BeginnersCarnival);
  const double atFirst = waiting();
  for (const char* button : {"detailScroll/0/btnOperate", "progressScroll/0/btnEnable"}) {
    tap(button);
    c.back();
    waitUntilIdle();
  }
  EXPECT_EQ(waiting(), atFirst - 2);
  reopen(9 * secondsPerDay);
  EXPECT_EQ(waiting(), 0) << "nothing can be collected after the event";
}

TEST_F(CarnivalTest, ACollectedRewardStaysCollectedIfTheRefreshFails) {
  open(BeginnersCarnival);
  const double had = diamonds();
  const std::string first = c.text("detailScroll/0/tip");
  server.on("activity/activityBeginnerCarnival", {.val = "busy", .code = 9});
  tap("detailScroll/0/btnOperate");
  c.back();
  waitUntilIdle();
  EXPECT_EQ(diamonds(), had + 5);
  EXPECT_NE(c.text("detailScroll/0/tip"), first) << "a collected reward must move to the end";
}

TEST_F(CarnivalTest, AMilestoneRequiresEnoughCompletedTasks) {
  const Value done = {{"status", 1}, {"value", {{"ID", 101}}}};
  const Carnival two{{{"beginDate", 1},
                      {"list", Value::list({done, done})},
                      {"option", Value::list({{{"condition", 3}}, {{"condition", 2}}})}}};
  EXPECT_EQ(two.finishedTaskCount(), 2);
  EXPECT_EQ(two.milestones()[0].state, RewardStatus::Earned);
  EXPECT_EQ(two.milestones()[1].state, RewardStatus::NotEarned);
}

// Future days stay locked even if the server sends progress for them.
TEST_F(CarnivalTest, TasksForFutureDaysStayLockedDespiteProgress) {
  const auto task = [](int id, int status) -> Value { return {{"status", status}, {"value", {{"ID", id}}}}; };
  const Value list = Value::list({task(503, 0), task(507, -1), task(502, 1), task(501, -1), task(901, 0)});
  const auto on = [&](int today) { return Carnival{{{"beginDate", today}, {"list", list}}}; };
  EXPECT_EQ(on(1).tasks(3, 0).front().state, CarnivalTask::Later);
  EXPECT_EQ(on(2).tasks(3, 0).front().state, CarnivalTask::Tomorrow);
  EXPECT_EQ(on(2).finishedTaskCount(), 0);
  std::vector<int> order;
  for (const CarnivalTask& each : on(4).tasks(3, 0)) order.push_back(each.id());
  EXPECT_EQ(order, (std::vector<int>{503, 501, 507, 502}));
  EXPECT_EQ(on(4).finishedTaskCount(), 2);
  EXPECT_EQ(on(4).uncollectedRewardCount(3), 1);
  EXPECT_EQ(on(4).uncollectedRewardCount(5), 0);
  EXPECT_EQ(on(6).lastVisibleDay(), 7);
}

struct NewcomersCarnival : CarnivalTest {
  NewcomersCarnival() : CarnivalTest(11) {}
};

TEST_F(NewcomersCarnival, TasksForLockedFeaturesShowTheRequiredLevel) {
  open(BeginnersCarnival);
  reopen(3 * secondsPerDay);
  tap("labelRect/4");
  tap("detailScroll/0/btnOperate");
  EXPECT_EQ(c.toast(), "Training Base unlocks at squad level 12.");
}

}  // namespace
}  // namespace club::carnival
