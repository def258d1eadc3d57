#include "emulator/athlete/BodyTest.h"
#include "emulator/athlete/Marking.h"
#include "emulator/athlete/moving/MoveDefend.h"
#include "emulator/match/BallPlay.h"
#include "emulator/team/TeamLines.h"

namespace emulator {
namespace {

class MoveDefend : public BodyTest {
 protected:
  MoveDefend() {
    // Only athletes that a test moves are near.
    for (Athlete* each : defenders.athletes) each->position = {30, 45.0 * defenders.sign};
    for (Athlete* each : match->attackTeam->athletes) each->position = {-30, -45.0 * defenders.sign};
  }

  Team& defenders = *match->defenseTeam;
  Athlete& carrier = *match->attackTeam->athletes[9];
  Athlete& back = *defenders.athletes[3];
  Vec2 goal = defenders.goal().center;

  Vec2 beforeGoal(double x, double away) const { return {x, goal.y - away * defenders.sign}; }
  void decide() {
    updateEnemyAthleteWithBall(defenders);
    updatePredictedBackLine(defenders);
    updateNearestAthleteToMarkEnemyAthleteWithBall(defenders);
    updateNearestAthleteToCoverEnemyAthleteWithBall(defenders);
    for (Athlete* each : defenders.athletes) {
      if (!each->isGoalkeeper()) decideDefensiveMove(*each);
    }
  }
};

TEST_F(MoveDefend, TheNearestGoalSideDefenderClosesDownTheBall) {
  carrier.position = beforeGoal(0, 30);
  setOwner(match->ball, carrier, true);
  defenders.athletes[4]->position = beforeGoal(0, 33);  // closer, but on the wrong side
  back.position = beforeGoal(0, 25);
  decide();
  EXPECT_EQ(carrier.marks.closedBy, &back);
  EXPECT_EQ(back.moveStatus, MoveStatus::MarkHandler);
  EXPECT_LT(dist(back.targetPosition, goal), dist(carrier.position, goal));
  EXPECT_LT(dist(back.targetPosition, carrier.position), 4);
}

TEST_F(MoveDefend, ASecondDefenderCoversForABeatenDefender) {
  Athlete& beaten = *defenders.athletes[4];
  carrier.position = beforeGoal(0, 20);
  setOwner(match->ball, carrier, true);
  beaten.position = beforeGoal(0, 22);
  setClosingDown(beaten, &carrier);
  back.position = beforeGoal(2, 12);
  decide();
  EXPECT_EQ(carrier.marks.closedBy, &beaten);
  EXPECT_EQ(carrier.marks.filledInBy, &back);
}

TEST_F(MoveDefend, TheGoalkeeperTracksTheBallButStaysBetweenThePosts) {
  Athlete& goalkeeper = defenders.goalkeeper();
  goalkeeper.area = {beforeGoal(0, 3), {20, 20}};
  goalkeeper.position = beforeGoal(0, 3);
  match->ball.position = beforeGoal(30, 15);
  for (int i = 0; i < 60; ++i) {
    match->currentTime = match->nextTime++;
    playAnimation(goalkeeper);
    decideGoalkeeperDefensiveMove(goalkeeper);
    adjustCurrentAnimation(goalkeeper);
  }
  EXPECT_NEAR(goalkeeper.position.x, 3.36, 0.8);
  EXPECT_NEAR(dist(goalkeeper.position, {goalkeeper.position.x, goal.y}), 3, 0.8);
}

TEST(Marking, IsRecordedForBothAthletes) {
  Athlete a, b, x, y;
  setMark(a, &x);
  setMark(b, &x);
  EXPECT_EQ(x.marks.markedBy.size(), 2);
  setMark(a, &y);
  EXPECT_EQ(b.marks.marking, &x);
  EXPECT_EQ(a.marks.marking, &y);
  setClosingDown(a, &x);
  setClosingDown(b, &x);  // replaces the first defender
  EXPECT_EQ(a.marks.closing, nullptr);
  EXPECT_EQ(x.marks.closedBy, &b);
  removeFromMarking(x);
  EXPECT_EQ(b.marks.marking, nullptr);
  EXPECT_EQ(b.marks.closing, nullptr);
  EXPECT_TRUE(x.marks.markedBy.empty());
}

}  // namespace
}  // namespace emulator
