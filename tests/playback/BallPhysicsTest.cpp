// Checks the ball's flight against numbers that were calculated by hand.
#include <gtest/gtest.h>

#include "playback/BallPhysics.h"

namespace club::playback {
namespace {

BallFlight passOf(BallPassType type, Vec3 start, Vec3 end, double time = 1) {
  return initBallAction({.type = BallActionType::Pass, .pass = PassFlight{type, 0, time, start, end}});
}

BallContact contact(GoalCollider collider, Vec3 way, double speed, double vertical, bool isGoal = false) {
  return {.collider = collider,
          .position = {3.66, 1, 56},
          .horizontalDirection = unit(way),
          .horizontalSpeedMag = speed,
          .verticalSpeed = vertical,
          .isGoal = isGoal};
}

}  // namespace

TEST(BallPhysics, TheCurveOfAShotDeterminesItsSpin) {
  ShotFlight shot{.endTime = 1,
                  .startPoint = {0, 0.1, 35},
                  .projectedControlPoint = {0, 0, 50},
                  .endPoint = {0, 0.1, 55}};
  const auto flight = [&] { return initBallAction({.type = BallActionType::Shoot, .shot = shot}); };
  EXPECT_EQ(flight().initialVerticalSpeed, 0);  // a shot along the grass
  EXPECT_EQ(flight().rotationRate, 32);
  EXPECT_EQ(flight().rotationAxis, (Vec3{20, 0, 0}));
  EXPECT_EQ(velocityAtShotEnd(shot), (Vec3{0, 0, 10}));

  shot.endPoint.y = 2;
  shot.projectedControlPoint.z = 55;
  EXPECT_EQ(flight().rotationRate, 16);
  EXPECT_LT(velocityAtShotEnd(shot).y, 0);  // the ball is falling
  shot.projectedControlPoint.x = 3;
  EXPECT_EQ(flight().rotationRate, 48);
}

TEST(BallPhysics, TheKindOfPassDeterminesItsSpinAndCurve) {
  using enum BallPassType;
  EXPECT_EQ(passOf(PassSimulatedDribble, {}, {0, 0, 5}).rotationRate, 25);
  EXPECT_DOUBLE_EQ(passOf(PassSimulatedDribble, {}, {0, 0, 5}).dribbleAcceleration, 0.17);
  EXPECT_EQ(passOf(PassSimulatedDribble, {}, {0, 0, 0.5}).rotationRate, 12);
  EXPECT_NEAR(passOf(PassSimulatedDribble, {}, {0, 0, 8}).dribbleAcceleration, 0.1, 1e-9);

  const Vec3 in = *passOf(PassRainbowInCurve, {}, {0, 0, 10}).bezierControlFromStart;
  EXPECT_DOUBLE_EQ(in.x, -0.4);  // to the left, seen in the direction of the pass
  EXPECT_DOUBLE_EQ(in.z, 6);
  EXPECT_DOUBLE_EQ(passOf(PassRainbowOutCurve, {}, {0, 0, 40}).bezierControlFromStart->x, 4);

  for (const double time : {0.6, 1.5, 3.0}) {
    const auto bounce = *passOf(PassBounceOnce, {0, 1, 0}, {0, 0.1, 20}, time).bounce;
    EXPECT_GT(bounce.timeFraction, 0.5);
    EXPECT_LE(bounce.timeFraction, 0.9);
    EXPECT_GT(bounce.distanceFraction, bounce.timeFraction);  // the ball is faster before the bounce
  }
  // The height is the same at the start and at the end.
  const double up = *passOf(PassRainbow, {0, 0.1, 0}, {0, 0.1, 30}, 2).initialVerticalSpeed;
  EXPECT_NEAR(up, -19.6 + 19.6 / (1 - std::exp(-1)), 1e-9);
  EXPECT_FALSE(passOf(Lob, {}, {0, 0, 9}).initialVerticalSpeed);

  EXPECT_EQ(decideInterDribblePassType({0, 0.3, 0}, {0, 0.1, 1}), UnloadBall);
  EXPECT_EQ(decideInterDribblePassType({0, 0.1, 0}, {0, 0.4, 1}), Lob);
  EXPECT_EQ(decideInterDribblePassType({0, 0.1, 0}, {0, 0.2, 1}), PassSimulatedDribble);
}

TEST(BallPhysics, EveryPassReachesItsTarget) {
  const Vec3 from{0, 0.5, 0}, to{0, 1.2, 12};
  const auto at = [&](double time, BallActionType type, BallPassType passType) {
    const BallAction action{.type = type,
                            .startTime = 3,
                            .endTime = 4.5,
                            .start = from,
                            .end = to,
                            .pass = PassFlight{passType, 3, 4.5, from, to}};
    return positionAt(time, action, initBallAction(action));
  };
  using enum BallPassType;
  for (int type = 0; type <= static_cast<int>(HeaderPass); ++type) {
    const auto place = [&](double time) {
      return at(time, BallActionType::Pass, static_cast<BallPassType>(type));
    };
    EXPECT_NEAR(length(place(3) - from), 0, 1e-9) << type;
    EXPECT_NEAR(length(place(4.5) - to), 0, 1e-9) << type;
    EXPECT_EQ(place(9), place(4.5)) << type;
    EXPECT_GT(place(3.75).z, 6) << "drag must slow down the ball: " << type;
  }
  const auto half = [&](BallPassType type) { return at(3.75, BallActionType::Pass, type); };
  EXPECT_LT(half(PassRainbowInCurve).x, -0.1);
  EXPECT_GT(half(PassRainbow).y, 3);
  double lowest = 1;
  for (double time = 3; time < 4.5; time += 0.01)
    lowest = std::min(lowest, at(time, BallActionType::Pass, PassBounceOnce).y);
  EXPECT_NEAR(lowest, ballRadius, 0.1);
}

TEST(BallPhysics, TheBallBouncesOffNetsAndBoards) {
  const Vec3 ahead{0, 0, 1}, along{0.95, 0, 0.2};
  struct {
    BallContact ball;
    double speed, vertical;
    Vec3 way;
  } const cases[] = {
      {contact(GoalCollider::Back, ahead, 10, -3, true), 0.316, 2, -ahead},
      {contact(GoalCollider::Back, ahead, 10, -0.5, true), 0.316, 8, -ahead},
      {contact(GoalCollider::Back, ahead, 10, 5, true), 0.316, 4, -ahead},
      {contact(GoalCollider::Back, ahead, 10, -3), 2, -1.2, ahead},
      {contact(GoalCollider::Back, along, 10, 1, true), 3.935, 0.8, unit({0.38 * 0.95, 0, 0.2 * 0.19})},
      {contact(GoalCollider::Side, {1, 0, 0}, 10, 2, true), 2, 1.2, {-1, 0, 0}},
      {contact(GoalCollider::Side, {-1, 0, 0}, 10, -2), 2, -0.8, {1, 0, 0}},
      {contact(GoalCollider::Up, ahead, 10, -5), 5, 2, ahead},
      {contact(GoalCollider::Up, ahead, 10, -5, true), 5, 0, ahead},
      {contact(GoalCollider::AdBoard, ahead, 10, 0), 5, 1, -ahead},
      {contact(GoalCollider::AdBoard, ahead, 10, -8), 5, 3, -ahead},
      {contact(GoalCollider::Invalid, ahead, 10, -5), 6, 3, ahead},
      {contact(GoalCollider::Invalid, ahead, 0.4, -5), 0.4, 3, ahead},
  };
  for (const auto& [ball, speed, vertical, way] : cases) {
    const BallBounce bounce = bounceAfter(ball);
    const std::string what =
        "off " + std::to_string(int(ball.collider)) + " at " + std::to_string(ball.verticalSpeed);
    EXPECT_NEAR(bounce.horizontalSpeed, speed, 0.01) << what;
    EXPECT_NEAR(bounce.verticalSpeed, vertical, 0.01) << what;
    EXPECT_NEAR(length(bounce.horizontalDirection - way), 0, 0.03) << what;
  }
}

TEST(BallPhysics, AShotToOneSideOfTheGoalkeeperIsParriedWideOnThatSide) {
  const Vec3 right = velocityAfterParry({1, 1, 53}, {0, 0, 54});
  EXPECT_NEAR(length(right), 25, 1e-9);
  EXPECT_GT(right.x, 0);
  // The ball is level with the goalkeeper, so it goes to the middle
  EXPECT_NEAR(velocityAfterParry({0, 1, -53}, {0, 0, -54}).x, 0, 1e-9);
}

TEST(BallMotion, AShotComesToRestInTheNet) {
  BallMotion ball{.position = {0, 1, 50}};
  ball.freeFly({0, 3, 20}, true);
  std::vector<GoalCollider> met;
  for (int frame = 0; frame < 600; ++frame)
    for (const BallContact& touched : ball.advance(1.0 / 60)) met.push_back(touched.collider);
  ASSERT_FALSE(met.empty());
  EXPECT_EQ(met.front(), GoalCollider::Back);
  EXPECT_LT(met.size(), 12u);
  EXPECT_DOUBLE_EQ(ball.position.y, ballRadius);
  EXPECT_NEAR(ball.position.z, 57, 0.3);
  EXPECT_EQ(length(ball.velocity), 0);
}

}  // namespace club::playback
