#include <gtest/gtest.h>

#include "emulator/animations/ClipTable.h"
#include "emulator/libs/num.h"

namespace emulator {

double offByWholeTurns(double angle) { return std::remainder(angle, 2 * num::pi); }

TEST(ClipTable, EachClipsPosesMatchItsMovementsAndBallTouches) {
  ASSERT_EQ(allClips().size(), 612u);
  for (const Clip& clip : allClips()) {
    SCOPED_TRACE(clip.name);
    EXPECT_EQ(findClip(clip.name), &clip);
    EXPECT_EQ(&emulator::clip(clip.id), &clip);

    EXPECT_EQ(clip.time, clip.transition);
    const int overlap = clip.totalFrame - clip.transition;
    EXPECT_TRUE(overlap == 1 || overlap == 2);
    ASSERT_EQ(clip.frames.size(), clip.totalFrame + 1u);
    EXPECT_EQ(clip.frames[0].pose.position, Vec2());

    for (int i = 1; i <= clip.totalFrame; ++i) {
      const ClipPose &before = clip.frames[i - 1].pose, &pose = clip.frames[i].pose;
      const ClipPose& delta = clip.frames[i].delta;
      EXPECT_LE(std::abs(pose.rotation), num::pi + 0.001) << i;
      EXPECT_NEAR(offByWholeTurns(before.rotation + delta.rotation - pose.rotation), 0, 0.002) << i;
      EXPECT_LT(dist(before.position + rotate(delta.position, before.rotation), pose.position), 0.002) << i;
    }

    if (!clip.hasBallTouch()) continue;
    EXPECT_LE(clip.firstTouch, clip.transition);
    EXPECT_LE(clip.firstTouch, clip.lastTouch);
    EXPECT_LE(clip.lastTouch, clip.totalFrame);
    const auto expectBallAtFoot = [&](int frame, Vec2 ball, Vec2 offset) {
      const ClipPose& pose = clip.frames[frame].pose;
      EXPECT_LT(dist(pose.position + rotate(offset, pose.rotation), ball), 0.013) << "touch at " << frame;
    };
    expectBallAtFoot(clip.firstTouch, clip.firstTouchBallPosition, clip.firstTouchBallOffset);
    expectBallAtFoot(clip.lastTouch, clip.lastTouchBallPosition, clip.lastTouchBallOffset);
  }
}

// A footballer runs at most about 10 m/s and can't stop at once. A diving goalkeeper nearly can.
TEST(ClipTable, SpeedsAndAccelerationsAreHumanlyPossible) {
  for (const Clip& clip : allClips()) {
    SCOPED_TRACE(clip.name);
    const bool dives = clip.name.starts_with("E_");
    for (int i = 1; i <= clip.totalFrame; ++i) {
      const ClipFrame& frame = clip.frames[i];
      EXPECT_LT(magnitude(frame.delta.position), 1.05) << i;
      EXPECT_LT(std::abs(frame.delta.rotation), 1.2) << i;
      if (i == 1) continue;
      const Vec2 change =
          rotate(frame.delta.position, clip.frames[i - 1].delta.rotation) - clip.frames[i - 1].delta.position;
      EXPECT_LT(magnitude(change), dives ? 0.5 : 0.3) << i;
    }
  }
}

TEST(ClipTable, LookingUpAnUnknownClipNameFails) {
  EXPECT_EQ(findClip("B_W002"), nullptr);
  EXPECT_THROW(clipNamed("B_W002"), std::logic_error);
}

}  // namespace emulator
