#include <gtest/gtest.h>

#include "emulator/animations/ClipMath.h"
#include "emulator/animations/ClipTable.h"
#include "emulator/libs/num.h"

namespace emulator {

constexpr double pi = num::pi;

TEST(ClipMath, AFinishedClipHoldsItsLastPose) {
  const Clip& dive = clipNamed("E_C004");
  EXPECT_EQ(lerp(dive, 0).position, Vec2());
  EXPECT_EQ(lerp(dive, 11).position, (Vec2{2.597, 0.209}));
  EXPECT_DOUBLE_EQ(lerp(dive, 13).rotation, -1.414);
  EXPECT_EQ(lerp(dive, 20).position, lerp(dive, 13).position);
  EXPECT_EQ(lerpDelta(dive, 14).position, Vec2());
  EXPECT_DOUBLE_EQ(lerpDelta(dive, 3).rotation, -0.501);
}

// A goalkeeper who waits for the ball plays a copy with the length of his wait.
TEST(ClipMath, AWaitingGoalkeeperHoldsTheLastPoseOfHisClip) {
  Clip wait = clipNamed("E_R003_2");
  wait.time = wait.transition = 30, wait.totalFrame = 31;
  EXPECT_EQ(lerp(wait, 30).position, (Vec2{0.005, 0.009}));
  EXPECT_EQ(lerpDelta(wait, 30).position, Vec2());
  const ClipPose after = calcTransitionTarget(wait, clipNamed("E_C004"));
  EXPECT_NEAR(after.position.x, 2.597 - 0.131, 0.01);  // half of the first frame's dive is blended
}

// `calcTransitionTarget` must give the position where playback, frame by frame, takes the athlete.
TEST(ClipMath, TheCalculatedEndOfABlendedClipMatchesPlayback) {
  for (auto [from, to] :
       {std::pair{"B_D053", "C_H005"}, {"A01_6", "B_D035"}, {"C_J073", "P_C002"}, {"D_L001", "B_R022_2"}}) {
    SCOPED_TRACE(std::string(from) + " " + to);
    const Clip &previous = clipNamed(from), &next = clipNamed(to);
    const int n = previous.totalFrame - previous.transition;
    ClipPose at;
    for (int k = 1; k <= next.transition; ++k) {
      const double w = k <= n ? (2 * (n - k) + 1) / (2.0 * n) : 0;  // weight of the clip that fades out
      const ClipPose old = w > 0 ? lerpDelta(previous, previous.transition + k) : ClipPose{},
                     step = lerpDelta(next, k);
      at.position += rotate(step.position * (1 - w) + old.position * w, at.rotation);
      at.rotation += step.rotation * (1 - w) + old.rotation * w;
    }
    const ClipPose target = calcTransitionTarget(previous, next);
    EXPECT_LT(dist(at.position, target.position), 0.01);
    EXPECT_NEAR(std::remainder(at.rotation - target.rotation, 2 * pi), 0, 0.01);
  }
}

TEST(ClipMath, AngleRangesCanCross180Degrees) {
  EXPECT_TRUE(isInAngleRange(1.57, -1.57, 3.0));
  EXPECT_TRUE(isInAngleRange(1.57, -1.57, -3.0));
  EXPECT_FALSE(isInAngleRange(1.57, -1.57, 0));
  EXPECT_TRUE(isInAngleRange(0.785, 0.785, 0.785));
  EXPECT_FALSE(isInAngleRange(-3.14, 3.14, 3.1416));
}

TEST(ClipMath, PicksTheFirstMatchingTurnClip) {
  const auto turn = [](double toward, double move) {
    const TurnRow* row = findTurnRow(pseudoAngle(toward), pseudoAngle(move));
    return row ? clip(row->clip).name : "none";
  };
  EXPECT_EQ(turn(-pi / 2, -0.5), "B_R002");
  EXPECT_EQ(turn(-pi / 2, -1.0), "B_R002_1");
  EXPECT_EQ(turn(-pi / 2, -pi / 4), "B_R002");
  EXPECT_EQ(turn(pi, 0), "B_R005");
  EXPECT_EQ(turn(-pi, 0), "B_R004");
  EXPECT_EQ(turn(0.9, 0), "none");
  EXPECT_EQ(framesToTurn(-1), 4);
  EXPECT_EQ(framesToTurn(2), 7);
  EXPECT_EQ(framesToTurn(0), 0);
}

}  // namespace emulator
