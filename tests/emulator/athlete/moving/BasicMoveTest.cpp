#include "emulator/athlete/BodyTest.h"
#include "emulator/athlete/moving/BasicMove.h"
#include "emulator/athlete/moving/Stands.h"

namespace emulator {
namespace {

class BasicMove : public BodyTest {
 protected:
  // Gives the same order in every frame. Returns the number of frames until he arrives, or -1.
  int run(Vec2 target, Vec2 toward, double speed, int atMost) {
    for (int i = 0; i < atMost; ++i) {
      const Vec2 before = athlete.position;
      frame([&] { moveTo(athlete, target, toward, speed, MovePriority::speed); });
      fastest = std::max(fastest, dist(before, athlete.position) * 10);
      if (dist(athlete.position, target) < 0.1) return i;
    }
    return -1;
  }

  double fastest = 0;
};

TEST_F(BasicMove, ReachesAnyPointWithoutExceedingTheRequestedSpeed) {
  for (int wayIndex = 0; wayIndex < 8; ++wayIndex) {
    for (int towardIndex = 0; towardIndex < 8; ++towardIndex) {
      const Vec2 way = angleToVector(wayIndex * num::pi / 4),
                 toward = angleToVector(towardIndex * num::pi / 4);
      place({}, {0, 1});
      athlete.clips = {};
      fastest = 0;
      const int frames = run(way * 20, toward, 7, 80);
      EXPECT_GE(frames, 20 / 0.7) << way << " facing " << toward;
      EXPECT_LE(fastest, 7.01) << way << " facing " << toward;
    }
  }
}

TEST_F(BasicMove, ASlightlyDifferentTargetDoesNotRestartTheClip) {
  run({0, 40}, {0, 1}, 6, 2);
  const Time start = athlete.clips.current.startTime;
  const Clip* clip = athlete.clips.current.clip;
  ASSERT_EQ(athlete.clips.current.motion.moveType, MoveType::NonTurnForward);
  frame([&] { moveTo(athlete, {3, 40}, {0, 1}, 6.5, MovePriority::speed); });
  frame([&] { moveTo(athlete, {5, 40}, {0, 1}, 6.5, MovePriority::speed); });
  EXPECT_EQ(athlete.clips.current.startTime, start);
  EXPECT_EQ(athlete.clips.current.clip, clip);
  EXPECT_EQ(athlete.clips.current.motion.speed, 6.5);
  EXPECT_EQ(athlete.targetPosition, (Vec2{5, 40}));
}

TEST_F(BasicMove, ANewMoveCannotInterruptOneThatHasJustBegun) {
  frame([&] { moveTo(athlete, {0, 40}, {0, 1}, 6, MovePriority::speed); });
  frame([&] { moveTo(athlete, {0, -40}, {0, -1}, 6, MovePriority::speed); });
  EXPECT_EQ(athlete.targetPosition, (Vec2{0, 40}));
  frame([&] { moveTo(athlete, {0, -40}, {0, -1}, 6, MovePriority::speed); });
  EXPECT_EQ(athlete.targetPosition, (Vec2{0, -40}));
}

TEST_F(BasicMove, AVerySlowMovePlaysAStandingClip) {
  run({0, 0.2}, {0, 1}, 0.3, 10);
  EXPECT_TRUE(isStandingClip(*athlete.clips.current.clip));
  EXPECT_LE(fastest, 0.51);
}

TEST_F(BasicMove, ClipsDoNotPileUpInTheQueueDuringAStoppage) {
  for (int i = 0; i < 50; ++i) {
    frame([&] { openingStandAfterBallOut(athlete); });
    EXPECT_LE(athlete.clips.queue.size(), 2);
  }
  EXPECT_EQ(match->errorCount, 0);
}

TEST_F(BasicMove, ACurvedRunEndsFacingTheRequestedDirection) {
  double nearest = 100;
  Vec2 facing;
  for (int i = 0; i < 40; ++i) {
    frame([&] { smoothMoveTo(athlete, {6, 12}, {1, 0}, 6); });
    if (const double distance = dist(athlete.position, {6, 12}); distance < nearest)
      nearest = distance, facing = athlete.bodyDirection;
  }
  EXPECT_LT(nearest, 1);
  EXPECT_LT(angle(facing, {1, 0}), 0.5) << facing;
}

}  // namespace
}  // namespace emulator
