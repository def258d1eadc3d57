#include <gtest/gtest.h>

#include "emulator/TestMatch.h"
#include "emulator/athlete/Core.h"
#include "emulator/team/TeamLines.h"
#include "emulator/team/TeamRuns.h"

namespace emulator {
namespace {

class TeamLines : public testing::Test {
 protected:
  TeamLines() {
    for (Athlete* athlete : attackers.athletes) athlete->position = ahead(0, -20), athlete->hasBall = false;
    for (Athlete* athlete : defenders.athletes) athlete->position = ahead(0, 0);
    match->ball.owner = nullptr;
  }

  // Converts a point for attackers at the centre spot.
  Vec2 ahead(double x, double y) const { return Vec2{x, y} * -attackers.sign; }

  const std::unique_ptr<Match> match = testMatchInPlay();
  Team &attackers = *match->attackTeam, &defenders = *match->defenseTeam;
};

TEST_F(TeamLines, IfTwoAthletesAreEquallyCloseTheFirstListedIsChosen) {
  EXPECT_EQ(selectNearestAthlete(attackers, {}), attackers.athletes[0]);
  Athlete* const excluded[] = {attackers.athletes[0], attackers.athletes[1]};
  EXPECT_EQ(selectNearestAthlete(attackers, {}, excluded), attackers.athletes[2]);
}

TEST_F(TeamLines, TheOffsideLineIsAtTheLastOutfieldDefender) {
  updateOffsideLine(attackers);
  EXPECT_NEAR(attackers.depth({0, attackers.offsideLine}), 0, 1e-9);  // never in the side's own half
  defenders.athletes[3]->position = ahead(5, 31);
  defenders.goalkeeper().position = ahead(0, 52);
  updateOffsideLine(attackers);
  EXPECT_NEAR(attackers.depth({0, attackers.offsideLine}), 31, 1e-9);
  attackers.athletes[8]->position = ahead(0, 40);
  EXPECT_TRUE(isInOffSideArea(*attackers.athletes[8]));
  attackers.athletes[8]->hasBall = true;  // athletes level with the ball aren't offside
  updateOffsideLine(attackers);
  EXPECT_FALSE(isInOffSideArea(*attackers.athletes[8]));
}

TEST_F(TeamLines, ForwardsDropBackWhenTheTeamDefendsDeep) {
  const Athlete &striker = *defenders.athletes[1], &back = *defenders.athletes[10];
  ASSERT_TRUE(striker.isForward() && back.isBack());
  updateArea(defenders);
  const Vec2 strikers = striker.area.center, backs = back.area.center;
  defenders.tactics.defenseMentality = 1;
  updateArea(defenders);
  EXPECT_GT(defenders.sign * striker.area.center.y, defenders.sign * strikers.y + 5);
  EXPECT_EQ(back.area.center, backs);
}

TEST_F(TeamLines, ABallOnTheWingTriggersCentralAndWideRuns) {
  match->ball.position = ahead(30, 38);
  attackers.offsideLine = ahead(0, 45).y;
  attackers.athletes[9]->position = ahead(0, 35);
  attackers.athletes[8]->position = ahead(-14, 35);
  attackers.athletes[10]->position = ahead(8, 35);  // closer to the target
  updateOffTheBallTargetsStatus(attackers);
  EXPECT_EQ(attackers.centerTarget.bestAthlete, attackers.athletes[9]);
  EXPECT_EQ(attackers.rightTarget.bestAthlete, attackers.athletes[10]);
  EXPECT_EQ(attackers.leftTarget.bestAthlete, nullptr);

  match->ball.position = ahead(10, 38);  // no longer on the wing
  updateOffTheBallTargetsStatus(attackers);
  EXPECT_EQ(attackers.centerTarget.bestAthlete, nullptr);
}

TEST_F(TeamLines, OneAthleteRunsForwardInEachLane) {
  match->ball.position = ahead(0, 10);
  attackers.offsideLine = ahead(0, 45).y;
  attackers.athletes[7]->position = ahead(-22, 12);
  attackers.athletes[8]->position = ahead(0, 12);
  attackers.athletes[9]->position = ahead(3, 15);
  attackers.athletes[10]->position = ahead(22, 12);
  updateRunningForwardAthletes(attackers);
  EXPECT_EQ(attackers.leftRunnerNearBall, attackers.athletes[7]);
  EXPECT_EQ(attackers.centerRunnerNearBall, attackers.athletes[9]);
  EXPECT_EQ(attackers.rightRunnerNearBall, attackers.athletes[10]);

  // The runner is offside after his run, so he has to rest.
  attackers.centerRunnerNearBall->moveStatus = MoveStatus::RunningForward;
  attackers.centerRunnerNearBall->position = ahead(0, 46);
  updateRunningForwardAthletes(attackers);
  EXPECT_EQ(attackers.centerRunnerNearBall, attackers.athletes[8]);
  EXPECT_EQ(attackers.athletes[9]->runningForwardCoolDown, 5_s);
}

}  // namespace
}  // namespace emulator
