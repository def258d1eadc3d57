#include <gtest/gtest.h>

#include "emulator/athlete/Core.h"
#include "emulator/athlete/moving/ClipChoice.h"
#include "emulator/athlete/shooting/Shoot.h"
#include "emulator/match/BallPlay.h"
#include "emulator/match/MatchScore.h"
#include "emulator/match/states/MatchStates.h"
#include "emulator/skills/Skilled.h"

namespace emulator {
namespace {

struct Shooting : testing::Test {
  std::unique_ptr<Match> match = testMatchInPlay();
  Team& team = *match->attackTeam;

  Athlete& forwardAt(Vec2 place) {  // for an attack on the north goal
    Athlete& forward = *team.kickOffPlayer;
    forward.position = place * -team.sign;
    return forward;
  }

  // Starts a shot and computes its chance in this frame.
  ShootAction& startShot(Vec2 place) {
    Athlete& shooter = forwardAt(place);
    stopAnimation(shooter, true);
    shooter.clips = {};
    setOwner(match->ball, shooter);
    chooseShotFromAnyDistance(shooter);
    selectShootAnimation(shooter, Tag::NormalShoot);
    decideShotResult(shooter);
    return *shooter.decision.chosen<ShootAction>();
  }
};

}  // namespace

TEST_F(Shooting, ShotsAreConsideredOnlyFromPromisingPositions) {
  struct Case {
    Vec2 place;
    double weight;  // 0 if no shot is offered
  };
  for (const Case& c : {Case{{0, 34.9}, 0},
                        {{0, 35}, 0.5},      // 20 m
                        {{3, 36}, 0.5},      // between the posts
                        {{12, 54}, 0},       // too narrow an angle
                        {{0, 45}, 5000}}) {  // high enough to exclude all other actions
    Athlete& forward = forwardAt(c.place);
    calculateShoot(forward);
    const auto& shots = forward.decision.candidateShootActions;
    EXPECT_EQ(shots.empty() ? 0 : shots[0].weight, c.weight) << c.place;
  }
}

TEST_F(Shooting, OnlyShotsPlannedToMissAreAimedOutsideTheGoal) {
  int goals = 0, wide = 0;
  for (int i = 0; i < 400; ++i) {
    const bool isFar = i % 2;
    const ShootAction& shot = startShot({0, isFar ? 39.0 : 46.0});
    goals += shot.isGoal;
    wide += shot.isShootWide;
    EXPECT_EQ(shot.isGoal + shot.isSaved + shot.isShootWide, 1);
    EXPECT_EQ(field::isInGoal(shot.targetPosition), !shot.isShootWide);
    if (!isFar) {
      EXPECT_FALSE(shot.isShootWide) << "from 9 m";
    }
    if (shot.isGoal) {  // out of the goalkeeper's reach
      EXPECT_GE(std::abs(shot.targetPosition.x - match->defenseTeam->goalkeeper().position.x), 1.99);
    }
  }
  EXPECT_GT(goals, 40);
  EXPECT_GT(wide, 20);
}

TEST_F(Shooting, ASwipedShotGoesWhereThePlayerAims) {
  const double assessed = startShot({0, 46}).goalProbability;
  Athlete& shooter = *team.kickOffPlayer;
  const double line = enemyGoal(shooter).y;
  touchShoot(shooter, {.target = {3.7, line}, .duration = 0.5});
  EXPECT_TRUE(shooter.decision.chosen<ShootAction>()->isShootWide);

  startShot({0, 46});
  touchShoot(shooter, {.target = {1, line}, .duration = 0.5});
  const ShootAction& shot = *shooter.decision.chosen<ShootAction>();
  EXPECT_EQ(shot.targetPosition, (Vec2{1, line}));
  EXPECT_GE(shot.goalProbability, assessed);
  EXPECT_LE(shot.goalProbability, assessed + 0.1);
}

TEST_F(Shooting, AGoalRecordsWhetherItWasAHeader) {
  for (const CatchType taken : {CatchType::NormalHeader, CatchType::None, CatchType::VolleyShoot}) {
    Athlete& shooter = *team.kickOffPlayer;
    shooter.decision.catchType = taken;
    startShot({0, 46});
    shoot(shooter);
    goal(shooter);
    EXPECT_EQ(team.event.back().touch, isHeader(taken) ? "Head" : "");
  }
}

// The ball, the goalkeeper and the score must agree.
TEST_F(Shooting, EveryPenaltyKickEndsAsPlanned) {
  int seen[4] = {};
  for (int seed = 1; seed <= 40; ++seed) {
    const auto played = testMatchInPlay(seed);
    Team& attackers = *played->attackTeam;
    changeState(*played, MatchState::PenaltyKick);
    while (!played->ball.taskAs<ShootAndSaveTask>()) nextKeyFrame(*played);
    const ShootAndSaveTask outcome = *played->ball.taskAs<ShootAndSaveTask>();
    ++seen[static_cast<int>(outcome.shootResult)];

    const Time deadline = played->currentTime + 6_s;
    bool isHeld = false;
    while (played->state == MatchState::NormalPlayOn && played->currentTime < deadline && !isHeld) {
      nextKeyFrame(*played);
      isHeld = outcome.saver->graspBall;
    }
    EXPECT_EQ(isHeld, outcome.shootResult == ShootResult::Caught) << seed;
    EXPECT_EQ(played->state == MatchState::CornerKick, outcome.isBounced) << seed;
    EXPECT_EQ(played->state == MatchState::GoalKick, outcome.shootResult == ShootResult::Miss) << seed;
    EXPECT_EQ(attackers.score, outcome.isGoal) << seed;
  }
  for (const int count : seen) EXPECT_GT(count, 0);
}

// The skill fires at the kick, some frames after the computation of the chance.
TEST_F(Shooting, GoalkeeperSkillsNeverShowASaveChanceOfZero) {
  int casts = 0;
  for (int seed = 1; seed <= 10; ++seed) {
    const auto played = testMatchInPlay(seed);
    Athlete& goalkeeper = played->playerTeam.goalkeeper();
    teach(goalkeeper, SkillId::ZeroError);
    teach(goalkeeper, SkillId::GodReaction);
    teach(goalkeeper, SkillId::LegendaryGoalkeeper);
    while (played->state != MatchState::GameOver) {
      nextKeyFrame(*played);
      for (const SkillCast& cast : goalkeeper.outputs.skills) {
        ++casts;
        EXPECT_GT(cast.parameter1, 0) << skillName(cast.id);
      }
    }
  }
  EXPECT_GT(casts, 0);
}

TEST_F(Shooting, AShootOutNeverGoesBeyondRound33) {
  for (int seed = 1; seed <= 20; ++seed) {
    const auto played = testMatchInPlay(seed);
    enterPenaltyShootOut(*played);
    const Team &player = played->playerTeam, &opponent = played->opponentTeam;
    played->playerTeam.shootOutAttempts = played->opponentTeam.shootOutAttempts = 32;
    changeState(*played, MatchState::PenaltyShootOutKick);
    const Time deadline = played->currentTime + 30_s;
    while (played->state != MatchState::GameOver && played->currentTime < deadline) nextKeyFrame(*played);
    EXPECT_EQ(played->state, MatchState::GameOver) << seed;
    EXPECT_EQ(player.shootOutAttempts, 33) << seed;
    EXPECT_NE(player.shootOutScore, opponent.shootOutScore) << seed;
  }
}

}  // namespace emulator
