#include <gtest/gtest.h>

#include "emulator/TestMatch.h"
#include "emulator/animations/ClipTable.h"
#include "emulator/athlete/dribbling/Dribble.h"

namespace emulator {
namespace {

// A carrier on his way to the goal and one opponent near him. All others are far away.
struct Dribbling : testing::Test {
  std::unique_ptr<Match> match = testMatchInPlay();
  Athlete& carrier = *match->attackTeam->athletes[9];
  Athlete& defender = *match->defenseTeam->athletes[3];
  const Clip& straight = clipNamed("B_D026_3");

  void SetUp() override {
    for (Athlete* other : match->defenseTeam->athletes) other->position = {0, ownGoal(carrier).y};
    carrier.position = {0, -30.0 * sign(carrier)};
    carrier.bodyDirection = carrier.team->forward();
  }
  void putDefender(double ahead, Vec2 facing) {
    defender.position = carrier.position + carrier.team->forward() * ahead;
    defender.bodyDirection = facing;
  }
};

TEST_F(Dribbling, ADefenderMustBeCloseAndFacingTheBallToTackle) {
  const Vec2 forward = carrier.team->forward();
  struct Case {
    double ahead;
    Vec2 facing;
    bool steals, fouls;
  };
  for (const auto& [ahead, facing, steals, fouls] :
       {Case{3.5, -forward, true, true}, Case{12, -forward, false, false},
        Case{3.5, forward, false, false}}) {
    putDefender(ahead, facing);
    const DribbleThreats threats = getCandidateStealsAndFouls(carrier, &straight);
    EXPECT_EQ(!threats.steals.empty(), steals) << ahead << " m ahead, facing " << facing;
    EXPECT_EQ(!threats.fouls.empty(), fouls) << ahead << " m ahead, facing " << facing;
  }
}

TEST_F(Dribbling, PlannedTacklesBringTheFootCloseToTheBall) {
  const Vec2 forward = carrier.team->forward();
  int steals = 0, fouls = 0;
  for (int step = 0; step < 50; ++step) {
    for (int turn = 0; turn < 12; ++turn) {
      putDefender(0.1 * step, rotate(forward, turn * num::pi / 6));
      SCOPED_TRACE(testing::Message() << 0.1 * step << " m ahead, facing " << defender.bodyDirection);
      const DribbleThreats threats = getCandidateStealsAndFouls(carrier, &straight);
      const auto expectFootAt = [&](const ClipStart& tackle, Vec2 touch, Time time, double near) {
        const Vec2 foot =
            defender.position + vyrotate(tackle.clip->firstTouchBallPosition, tackle.startBodyDirection);
        EXPECT_LT(dist(foot, touch), 1e-6);
        const Vec2 ball = carrier.position + forward * (straight.poseAt(time).position.y + 0.42);
        EXPECT_LT(dist(foot, ball), near);
      };
      for (const StealCandidate& steal : threats.steals) {
        expectFootAt(steal.stealAnimation, steal.stealPosition, steal.dribbleTimeBeforeStolen, 1.3);
        ++steals;
      }
      for (const FoulCandidate& foul : threats.fouls) {
        expectFootAt(foul.foulAnimation, foul.foulPosition, foul.dribbleTimeBeforeFouled, 1.6);
        ++fouls;
      }
    }
  }
  EXPECT_GT(steals, 50);
  EXPECT_GT(fouls, 50);
}

TEST_F(Dribbling, TheSuccessChanceShownForADribbleIsNeverTooHigh) {
  putDefender(3.5, -carrier.team->forward());
  defender.skill.init.steal = 1000;  // high enough to win every duel
  defender.skill.effectiveAbilities.reset();
  carrier.decision.chosenDPSAction = DribbleAction{.clip = &straight};
  carrier.clips.queue = {{.clip = &straight}};
  for (int i = 0; i < 50; ++i) {
    carrier.manual.successProbability = 0.9;
    judgeEnemyStealAndFoul(carrier);
    ASSERT_EQ(carrier.decision.stealAthlete, nullptr);
    EXPECT_EQ(carrier.decision.dribbleSuccessProbability, 0.9);
  }
  carrier.manual.successProbability.reset();
  for (int i = 0; i < 50 && !carrier.decision.stealAthlete; ++i) judgeEnemyStealAndFoul(carrier);
  EXPECT_EQ(carrier.decision.stealAthlete, &defender);
}

TEST(Duels, ATacklerWinsTheBallInThePlannedFrame) {
  int steals = 0;
  for (int seed = 1; seed <= 10; ++seed) {
    const auto match = testMatch(seed);
    while (match->state != MatchState::GameOver) {
      const auto* task = match->ball.taskAs<StealTask>();
      const Athlete* stealer = task && task->stealTime == match->nextTime ? task->stealer : nullptr;
      nextKeyFrame(*match);
      if (!stealer || match->ballOutOfField || match->state != MatchState::NormalPlayOn) continue;
      ++steals;
      ASSERT_EQ(match->ball.owner, stealer) << "seed " << seed << ", frame " << match->frameCount;
      ASSERT_TRUE(stealer->team->isAttackRole());
    }
  }
  EXPECT_GT(steals, 5);
}

}  // namespace
}  // namespace emulator
