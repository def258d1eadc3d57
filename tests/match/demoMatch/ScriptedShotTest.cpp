#include <gtest/gtest.h>

#include "emulator/animations/Clip.h"
#include "match/demoMatch/ScriptedShot.h"

namespace club::demoMatch {
namespace {

using namespace playback;

constexpr Vec3 ball{5, 0.1, -40}, onTheLine{0, 0, -54};

Shot shotAt(Vec3 target, ShootResult result) {
  return {.shooter = {9},
          .startPosition = ball,
          .targetPosition = target,
          .controlPosition = lerp(ball, target, 0.5),
          .flyDuration = 0.6,
          .shootResult = result};
}

TEST(ScriptedShot, TheGoalkeepersHandsTouchTheBallWhenHeSavesAShot) {
  for (const ShootResult result : {ShootResult::Caught, ShootResult::Bounced}) {
    for (const double x : {-3.0, -0.5, 0.5, 3.0}) {
      const ScriptedShot scripted =
          makeShotWithDive(opponentGoalkeeper, onTheLine, shotAt({x, 1.5, -55}, result));
      const Action& save = *scripted.save;
      const auto facing = toVec2(forward(save.start.yaw));
      const auto hands = toVec2(save.start.position) + vyrotate(save.clip->firstTouchBallPosition, facing);
      EXPECT_LT(dist(hands, toVec2(scripted.keeperTouch->position)), 0.01) << x;
      EXPECT_EQ(scripted.keeperTouch->time, save.firstTouch);
      EXPECT_GT(scripted.shot.flyDuration, save.firstTouch) << "the ball must reach him before the goal line";
      EXPECT_GT(dot(forward(save.start.yaw), ball - onTheLine), 0) << "he must face the pitch";
    }
  }
}

TEST(ScriptedShot, ADiveThatMissesTheBallDoesNotAffectTheShot) {
  for (const ShootResult result : {ShootResult::Goal, ShootResult::Miss}) {
    const Shot shot = shotAt({2.5, 2, -55}, result);
    const ScriptedShot scripted = makeShotWithDive(opponentGoalkeeper, onTheLine, shot);
    EXPECT_EQ(scripted.shot.flyDuration, shot.flyDuration);
    EXPECT_EQ(scripted.shot.targetPosition, shot.targetPosition);
    EXPECT_FALSE(scripted.keeperTouch);
    EXPECT_TRUE(scripted.save) << "the goalkeeper must dive anyway";
  }
}

TEST(ScriptedShot, TheGoalIsRegulationSize) {
  EXPECT_TRUE(isInGoal({3.66, 2.44, -55}));
  EXPECT_FALSE(isInGoal({3.7, 1, -55}));
  EXPECT_FALSE(isInGoal({0, 2.5, -55}));
}

}  // namespace
}  // namespace club::demoMatch
