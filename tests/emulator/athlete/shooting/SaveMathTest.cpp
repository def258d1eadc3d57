#include <gtest/gtest.h>

#include "emulator/animations/ClipTable.h"
#include "emulator/athlete/shooting/SaveMath.h"

namespace emulator {
namespace {

constexpr Vec2 goalkeeper{0, 53}, facing{0, -1};  // in front of the north goal, so his right is west
constexpr ShotPath shot{.start = {0, 35},
                        .control = {2, 45},
                        .target = {2, 55},
                        .startHeight = 0.1,
                        .targetHeight = 1.5,
                        .duration = 0.8};

std::string_view saveOf(ShootResult outcome, double toHisRight, double height) {
  return chooseSaveAction(outcome, goalkeeper + Vec2{-toHisRight, 0}, height, goalkeeper, facing).clip;
}

}  // namespace

TEST(SaveMath, TheShotsSideHeightAndResultDetermineTheGoalkeepersClip) {
  struct Case {
    ShootResult outcome;
    double toHisRight, height;
    std::string_view clip;
  };
  for (const Case& c : {Case{ShootResult::Caught, 0.6, 0.69, "E_B003"},
                        {ShootResult::Caught, 0.6, 0.7, "E_B002"},
                        {ShootResult::Caught, 2.5, 0.59, "E_B006"},
                        {ShootResult::Caught, -2.6, 0.59, "E_B006_3"},
                        {ShootResult::Caught, -3, 2, "E_B010_1"},
                        {ShootResult::Bounced, 0.7, 0.1, "E_C006_1"},
                        {ShootResult::Goal, 0.7, 0.1, "E_C003"},
                        {ShootResult::Bounced, -2, 2.4, "E_C004_2"},
                        {ShootResult::Goal, -2, 2.4, "E_C004_3"},
                        {ShootResult::Goal, 2.5, 2.4, "E_C007"},
                        {ShootResult::Miss, 1, 2, "E_S005_1"},
                        {ShootResult::Miss, -3, 0.7, "E_C006_2"}}) {
    EXPECT_EQ(saveOf(c.outcome, c.toHisRight, c.height), c.clip)
        << c.toHisRight << " m aside, " << c.height << " m high";
  }
}

TEST(SaveMath, TheGoalkeeperHasAClipForEveryShot) {
  for (const ShootResult outcome :
       {ShootResult::Goal, ShootResult::Caught, ShootResult::Bounced, ShootResult::Miss}) {
    for (double aside = -5; aside <= 5; aside += 0.25) {
      for (double height = 0.1; height < 3; height += 0.1) {
        const Clip* clip = findClip(saveOf(outcome, aside, height));
        ASSERT_TRUE(clip) << static_cast<int>(outcome) << " " << aside << " " << height;
        if (outcome != ShootResult::Miss) {
          EXPECT_GT(clip->firstTouch, 0) << clip->name;
        }
      }
    }
  }
}

TEST(SaveMath, AShotFliesFromItsStartToItsTarget) {
  EXPECT_EQ(predictBallPositionAt(0, shot).position, shot.start);
  EXPECT_EQ(predictBallPositionAt(1, shot).position, shot.target);
  EXPECT_NEAR(predictBallPositionAt(1, shot).height, shot.targetHeight, 1e-9);

  ShotPath flat = shot;
  flat.targetHeight = 0.1;
  for (double share = 0; share <= 1; share += 0.1)
    EXPECT_DOUBLE_EQ(predictBallPositionAt(share, flat).height, 0.1);
}

TEST(SaveMath, TheBallReachesTheGoalkeeperAtThePlannedHeight) {
  const double touchTime = 0.4, touchHeight = 1.2, duration = 0.5;
  const double target = recalculateVerticalEndPoint(0.1, 1.5, touchHeight, touchTime, duration);
  EXPECT_NEAR(predictBallPositionHeight(touchTime, duration, 0.1, target), touchHeight, 1e-9);
}

TEST(SaveMath, FindsWhenTheBallReachesTheGoalkeeper) {
  const double share =
      calculateTimePercentAtSavePosition(shot.start, shot.control, shot.target, goalkeeper, facing);
  EXPECT_NEAR(predictBallPositionAt(share, shot).position.y, goalkeeper.y, 1e-9);
  EXPECT_DOUBLE_EQ(calculateTimePercentAtSavePosition({0, 35}, {0, 45}, {0, 55}, {1, 50}, facing), 0.75);
  EXPECT_EQ(calculateTimePercentAtSavePosition({0, 35}, {0, 40}, {0, 45}, {1, 50}, facing), -1);
}

}  // namespace emulator
