#include "core/Tables.h"
#include "game/Screens.h"
#include "game/account/PlayerInfoModel.h"
#include "game/pay/RealMoney.h"
#include "game/team/PlayerTeamsModel.h"
#include "support/ClubTest.h"
#include "tessel/control/ScrollList.h"
#include "trial/Managers.h"
#include "trial/lineup/LineUps.h"

namespace club::tasks {
namespace {

struct TasksTest : ClubTest {};

struct YoungClubTest : ClubTest {
  YoungClubTest() : ClubTest({.level = 3}) {}
};

// Tasks and rankings use the power.
TEST_F(YoungClubTest, ClientAndServerCalculateTheSameTeamPower) {
  EXPECT_EQ(managerRow(club)["power"].num(), PlayerTeamsModel().getTotalPower());
  const Value starters = activeLineUp(club)["init"], forward = starters["2"];
  starters.set("2", starters["25"]);
  starters.set("25", forward);
  logInAgain();
  EXPECT_EQ(managerRow(club)["power"].num(), PlayerTeamsModel().getTotalPower()) << "two out of position";
}

TEST_F(TasksTest, CollectingATasksRewardBringsTheNextTaskToTheTop) {
  open(TaskRewards);
  tap("main");
  const std::string first = c.text("scrollView/0/rewardTitle");
  EXPECT_TRUE(c.isVisible("scrollView/0/border")) << c.tree();
  const double had = diamonds(), money = club.info["m"].num();
  server.once("reward/receive", {.fault = ConnectionFault::ReplyLost});
  tap("scrollView/0/btnReceive");
  tap("button1");  // sends the request again
  EXPECT_GT(diamonds() + club.info["m"].num(), had + money);
  EXPECT_EQ(PlayerInfoModel().getMoney(), club.info["m"].num());
  const Value id = lastRequest("reward/receive")["rewardID"];
  c.back();
  waitUntilIdle();
  tap("scrollView/0/btnReceive");
  EXPECT_NE(lastRequest("reward/receive")["rewardID"], id);
  EXPECT_FALSE(first.empty());
}

TEST_F(TasksTest, TheSharingTaskAppearsOnlyIfSharingIsEnabled) {
  const auto dailyTasks = [this](bool canShare) {
    stored::IsSharingEnabled.set(canShare);
    open(TaskRewards);
    tap("daily");
    const size_t count = static_cast<ScrollList&>(*c.find("scrollView")).count();
    dialogs().closeScreenDialogs();
    return count;
  };
  EXPECT_EQ(dailyTasks(false) + 1, dailyTasks(true));
}

TEST_F(TasksTest, ReturningToTheTaskListRestoresTheSelectedTab) {
  open(OwnedCards);
  go(TaskRewards);
  tap("main");
  const std::string first = c.text("scrollView/0/rewardTitle");
  open(Friends);
  scenes().clearSceneCache();  // as after a match
  c.back();
  waitUntilIdle();
  EXPECT_EQ(c.text("scrollView/0/rewardTitle"), first);
}

TEST_F(TasksTest, AChainShowsOnlyItsNextTask) {
  const auto chain = [](int first, int second, int third) -> Value {
    return {{"list", Value::list({{{"rewardID", 1001}, {"state", first}},
                                  {{"rewardID", 1002}, {"state", second}},
                                  {{"rewardID", 1003}, {"state", third}}})}};
  };
  const struct {
    Value group;
    const char* next;
  } cases[] = {{chain(-1, -1, -1), "The Empty Ground"},
               {chain(1, -1, -1), "A Name in the League"},
               {chain(1, -1, 0), "Salt Wind and Long Balls"}};
  for (const auto& [group, next] : cases) {
    server.on("reward/info", {.val = {{"list", {{"Main", Value::list({group})}}}}});
    open(TaskRewards);
    tap("main");
    EXPECT_EQ(c.text("scrollView/0/rewardTitle"), next);
    EXPECT_EQ(c.find("scrollView")->children().size(), 1U) << c.tree();
  }
}

TEST_F(TasksTest, TheTaskListOpensOnATabWithRewards) {
  const auto offer = [&](int newcomers, int main) {
    const auto groups = [](int task, int state) {
      const Value record = {{"rewardID", task}, {"state", state}};
      const Value group = {{"list", Value::list({record})}};
      return Value::list({group});
    };
    server.on("reward/info",
              {.val = {{"list", {{"New", groups(2313, newcomers)}, {"Main", groups(1001, main)}}}}});
    open(TaskRewards);
  };
  offer(-1, 0);
  EXPECT_EQ(c.text("scrollView/0/rewardTitle"), "The Empty Ground") << c.tree();
  EXPECT_TRUE(c.isVisible("taskButtonGroup/new"));
  offer(1, 0);
  EXPECT_FALSE(c.isVisible("taskButtonGroup/new"));
}

TEST_F(TasksTest, TappingAnUnfinishedTaskOpensItsScreen) {
  const auto offer = [&](int task, int state, Value remainDays = {}) {
    const Value record = {{"rewardID", task}, {"state", state}};
    if (!remainDays.isAbsent()) record.set("remainDays", remainDays);
    const Value group = {{"list", Value::list({record})}};
    server.on("reward/info", {.val = {{"list", {{"New", Value::list({group})}}}}});
    open(TaskRewards);
  };
  const auto screen = [] { return std::string(scenes().getTopCtrl()->path); };
  offer(2313, -1);
  EXPECT_EQ(c.text("scrollView/0/buttonText"), "Go");
  tap("scrollView/0/btnReceive");
  EXPECT_EQ(screen(), OwnedCards.path);

  offer(1020, -1);  // the last match of the game
  tap("scrollView/0/btnReceive");
  EXPECT_EQ(c.toast(), "You haven't reached this stage yet.");

  offer(601, 0, 1);  // the last day of a month card
  EXPECT_EQ(c.text("scrollView/0/buttonText"), "Collect");
  offer(601, -1, 0);  // the month card has ended
  EXPECT_EQ(c.text("scrollView/0/buttonText"), "Go");
  tap("scrollView/0/btnReceive");
  EXPECT_EQ(screen(), Recharge.path);
}

TEST_F(TasksTest, EnergyFromTheTaskListIsGrantedOnlyOnce) {
  const double had = PlayerInfoModel().getEnergy();
  server.once("reward/info", {.val = {{"autoReceiveSp", 30}}});
  open(TaskRewards);
  EXPECT_EQ(PlayerInfoModel().getEnergy(), had + 30);
  c.back();
  server.once("reward/info", {.val = "busy", .code = 9});
  sendSafely(Charge_Success);
  tap("button2");  // closes the error message
  EXPECT_EQ(PlayerInfoModel().getEnergy(), had + 30);
}

TEST_F(TasksTest, TheDailyTicketRewardGrowsWithThePlayersVipLevel) {
  const Value record = {{"rewardID", 702}, {"state", 0}};
  const Value group = {{"list", Value::list({record})}};
  server.on("reward/info", {.val = {{"list", {{"Daily", Value::list({group})}}}}});
  for (const int level : {1, 9}) {
    club.info["vip"].set("lvl", level);
    logInAgain();
    open(TaskRewards);
    EXPECT_TRUE(c.hasText(tables()["VIP"][level]["sweepItem"].text())) << c.tree();
  }
  PlayerInfoModel().setVipLevel(12);  // the list is still open
  EXPECT_TRUE(c.hasText(tables()["VIP"][12]["sweepItem"].text())) << c.tree();
}

}  // namespace
}  // namespace club::tasks
