#include "emulator/animations/ClipMath.h"
#include "emulator/athlete/BodyTest.h"
#include "emulator/match/BallPlay.h"

namespace emulator {
namespace {

using ClipQueueTest = BodyTest;

TEST_F(ClipQueueTest, TheNextClipStartsWhenTheCurrentOneEnds) {
  const Clip &first = clipNamed("P3_1"), &second = clipNamed("A05_2");
  Time start = 0;
  frame([&] {
    pushAnimation(athlete, first, false);
    pushAnimation(athlete, second, false);
    start = match->currentTime;
  });
  EXPECT_EQ(athlete.clips.current.clip, &first);
  EXPECT_EQ(athlete.clips.queue[1].startTime, start + first.time);

  frames(first.time - 1);
  EXPECT_EQ(athlete.clips.current.clip, &first);
  EXPECT_FALSE(hasAnimationEnded(athlete, match->nextTime));
  frames(1);
  EXPECT_EQ(athlete.clips.current.clip, &second);
  frames(second.time - 1);
  EXPECT_TRUE(hasAnimationEnded(athlete, match->nextTime));
  frames(1);
  EXPECT_TRUE(athlete.clips.queue.empty());
}

// The host shows blended clips, so the athlete must reach the planned pose with blending.
TEST_F(ClipQueueTest, BlendedClipsTakeTheAthleteToHisPlannedPose) {
  const Clip &first = clipNamed("B_R002"), &second = clipNamed("P3_1");
  frame([&] { pushAnimation(athlete, first, false); });
  frames(first.time - 1);
  frame([&] { pushAnimation(athlete, second, false); });
  const QueuedClip planned = athlete.clips.current;
  ASSERT_EQ(planned.clip, &second);
  const double turn = calcTransitionTarget(first, second).rotation;
  frames(second.time);
  EXPECT_LT(dist(athlete.position, planned.targetPosition), 1e-9);
  EXPECT_LT(dist(athlete.bodyDirection, rotate(planned.startBodyDirection, turn)), 1e-9);
}

TEST_F(ClipQueueTest, OnlyAForcedStopCutsAnUninterruptibleClipShort) {
  frame([&] { pushAnimation(athlete, clipNamed("P3_1"), false, {}, true); });
  athlete.currentTreeTask = 7;
  stopAnimation(athlete);
  EXPECT_EQ(athlete.clips.queue.size(), 1);
  EXPECT_EQ(athlete.currentTreeTask, 7);
  stopAnimation(athlete, true);
  EXPECT_TRUE(athlete.clips.queue.empty());
  EXPECT_EQ(athlete.currentTreeTask, 0);
}

TEST_F(ClipQueueTest, ClipSelectionIgnoresAFilterThatRejectsEveryClip) {
  const auto clips = clipsWithTag(Tag::Stay);
  EXPECT_EQ(selectAnimation(athlete, clips, [&](const Clip& clip) { return clip.id == clips[3]; }),
            &clip(clips[3]));
  EXPECT_NE(selectAnimation(athlete, clips, [](const Clip&) { return false; }), nullptr);
}

TEST_F(ClipQueueTest, TheBallLeavesTheFootExactlyAtTheClipsLastTouch) {
  const Clip& pass = clip(clipsWithTag(Tag::PassShort)[0]);
  setOwner(match->ball, athlete);
  frame([&] { pushAnimation(athlete, pass, true); });
  for (int i = 1; i <= pass.lastTouch; ++i) {
    clearOutput(match->ball);
    frames(1);
    EXPECT_EQ(isBallOut(athlete, match->currentTime), i == pass.lastTouch);
    EXPECT_EQ(match->ball.output == BallOutput::Dribble, i == pass.lastTouch);
  }
  EXPECT_EQ(match->ball.position, positionAtOffset(athlete, pass.lastTouchBallOffset));
}

}  // namespace
}  // namespace emulator
