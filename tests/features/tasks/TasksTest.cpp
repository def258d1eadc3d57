#include "game/Screens.h"
#include "game/account/PlayerInfoModel.h"
#include "support/ClubTest.h"

namespace club::tasks {
namespace {

struct TasksTest : ClubTest {
  double diamonds() const {
    EXPECT_EQ(PlayerInfoModel().getDiamond(), club.info["d"].num()) << "what he sees is what he has";
    return club.info["d"].num();
  }
};

TEST_F(TasksTest, AFinishedTaskPaysOnceAndGivesWayToTheNext) {
  open(TaskRewards);
  tap("main");
  const std::string first = c.text("scrollView/0/rewardTitle");
  EXPECT_TRUE(c.shown("scrollView/0/border")) << c.tree();
  const double had = diamonds(), money = club.info["m"].num();
  server.once("reward/receive", {.fault = Fault::Lost});
  tap("scrollView/0/btnReceive");
  tap("button1");  // once more
  EXPECT_GT(diamonds() + club.info["m"].num(), had + money);
  EXPECT_EQ(PlayerInfoModel().getMoney(), club.info["m"].num());
  const Value id = sent("reward/receive")["rewardID"];
  c.back();
  settle();
  tap("scrollView/0/btnReceive");
  EXPECT_NE(sent("reward/receive")["rewardID"], id);
  EXPECT_FALSE(first.empty());
}

TEST_F(TasksTest, WhatIsntDoneLeadsToItsPlace) {
  open(TaskRewards);
  tap("daily");
  const auto placeOf = [&](const std::string& title) {
    for (int place = 0; place < 3; ++place)
      if (c.text("scrollView/" + std::to_string(place) + "/rewardTitle") == title) return place;
    return -1;
  };
  EXPECT_EQ(placeOf("Rush Tickets"), 0) << c.tree();
  tap("new");
  for (int place = 0; place < 3; ++place)
    if (c.text("scrollView/" + std::to_string(place) + "/buttonText") == "Go") {
      tap("scrollView/" + std::to_string(place) + "/btnReceive");
      EXPECT_NE(scenes().curSceneInfo()->path, Home.path);
      return;
    }
}

}  // namespace
}  // namespace club::tasks
