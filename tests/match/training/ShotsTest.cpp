#include <gtest/gtest.h>

#include <cmath>

#include "match/training/ShotSetup.h"
#include "match/training/TapRace.h"
#include "playback/Ground.h"

namespace club::training {
namespace {

using namespace playback;

TEST(BallPath, PassesSlowDownAndShotsHitTheirTarget) {
  const Vec3 from{0, 0.1, 0}, to{0, 0.1, 3};
  const auto speedAt = [](const BallPath& way, double time) {
    return (way(time + 1e-4).z - way(time).z) / 1e-4;
  };
  const BallPath pass = rollingBallPath(from, to, 1);
  EXPECT_NEAR(speedAt(pass, 0), 4, 0.01);
  EXPECT_NEAR(speedAt(pass, 0.999), 2, 0.01);
  EXPECT_NEAR(loftedBallPath(from, to, 3)(1.5).y, 0.1 + 2.175, 1e-9);
  EXPECT_EQ(loftedBallPath(from, to, 3)(3).z, 3);
  const Vec3 target{2, 1.5, 20};
  for (const BallPath& way :
       {ballisticBallPath(from, target, 0.8), curvedBallPath(from, {9, 0, 10}, target, 0.8)}) {
    EXPECT_NEAR(length(way(0.8) - target), 0, 1e-9);
    EXPECT_GT(way(0.9).z, 20) << "the ball must fly on behind its target";
  }
}

TEST(ShotCamera, IsBehindTheShooterAndFacesTheGoal) {
  const struct {
    double shooter, back, high, lookAt, lookHigh;
  } cases[] = {{31, 17.2, 6.1, 37.8, 0.7}, {41, 27.2, 6.9, 46, 0.9}};
  for (const auto& one : cases) {
    WorldCamera camera;
    placeCameraBehind(camera, {0, 0, one.shooter}, {0, 0.11, one.shooter + 3});
    EXPECT_LT(length(camera.position - Vec3{0, one.high, one.back}), 0.1);
    EXPECT_LT(length(camera.lookAt - Vec3{0, one.lookHigh, one.lookAt}), 0.1);
  }
}

// ---- Goals ----

ShotVerdict shot(Vec3 end, double duration = 0.7, const std::vector<SlidingBoard>& wall = {}) {
  const Vec3 ball{0, 0.11, 40}, faraway{30, 0, 54};
  const emulator::ShotPath path{toVec2(ball), toVec2(lerp(ball, end, 0.5)), toVec2(end), ball.y, end.y,
                                duration};
  return judge(ballisticBallPath(ball, end, duration), wall, 0, makeKeeperDive(path, faraway), 4.2);
}

TEST(Shot, IsAGoalOnlyInsideTheGoalFrame) {
  const struct {
    Vec3 end;
    ShotOutcome verdict;
  } cases[] = {
      {{0, 1, 55}, ShotOutcome::Goal},      {{3.6, 2.3, 55}, ShotOutcome::Goal},
      {{-3.6, 0.1, 55}, ShotOutcome::Goal}, {{goalHalfWidth, 1, 55}, ShotOutcome::Missed},
      {{0, 2.6, 55}, ShotOutcome::Missed},  {{-5, 1, 55}, ShotOutcome::Missed},
  };
  for (const auto& one : cases)
    EXPECT_EQ(shot(one.end).outcome, one.verdict) << one.end.x << ' ' << one.end.y;
  EXPECT_EQ(shot({0, 1, 55}, 9).outcome, ShotOutcome::TooSlow);
}

TEST(Shot, IsBlockedOnlyIfAMovingBoardIsInItsWay) {
  const SlidingBoard board{.middle = {0, 0, 48}, .right = {1, 0, 0}, .halfSlideLength = 1, .speed = 1};
  EXPECT_EQ(board.positionAt(0).x, -1);
  EXPECT_EQ(board.positionAt(2).x, 1);
  EXPECT_EQ(board.positionAt(4).x, -1);
  EXPECT_EQ(shot({0, 1, 55}, 0.7, {board}).outcome, ShotOutcome::Goal);
  EXPECT_EQ(shot({-1, 1, 55}, 0.7, {board}).outcome, ShotOutcome::Blocked);
}

TEST(Shot, TheGoalkeeperDivesTowardsTheBall) {
  const Vec3 ball{0, 0.11, 40};
  for (const double across : {-0.8, 0.8}) {
    const Vec3 end{across, 1, 55};
    const emulator::ShotPath path{toVec2(ball), toVec2(lerp(ball, end, 0.5)), toVec2(end), ball.y, end.y,
                                  0.7};
    const KeeperDive dive = makeKeeperDive(path, goalMouth);
    EXPECT_GT(dive.reach.x * across, 0) << across << ' ' << dive.clip->name;
    EXPECT_EQ(judge(ballisticBallPath(ball, end, 0.7), {}, 0, dive, 4.2).outcome, ShotOutcome::Saved)
        << across;
  }
}

// A player who aims at the corners and errs a little can reach the higher grade. A player who aims at the
// middle fails.
double goalsBeforeThirdMiss(double across, double height, Random& chance) {
  int goals = 0;
  for (int misses = 0; misses < 3;) {
    const ShotSetup drawn = randomShotSetup(shootingDrillLevel(goals + 1), chance);
    const auto error = [&] { return chance.real(-0.3, 0.3) + chance.real(-0.3, 0.3); };
    const double side = drawn.keeper.x > 0 ? -1 : 1;  // away from the goalkeeper
    const Vec3 end{side * across + error(), std::max(0.1, height + error()), goalLineZ};
    const double duration = distanceOnGround(drawn.ball, end) / 24;
    const emulator::ShotPath path{
        toVec2(drawn.ball), toVec2(lerp(drawn.ball, end, 0.5)), toVec2(end), drawn.ball.y, end.y, duration};
    const ShotVerdict verdict = judge(ballisticBallPath(drawn.ball, end, duration), drawn.wall,
                                      chance.real(0, 9), makeKeeperDive(path, drawn.keeper), 4.2);
    (verdict.outcome == ShotOutcome::Goal ? goals : misses)++;
  }
  return goals;
}

TEST(Shot, ShotsIntoTheCornersScoreMoreOftenThanShotsAtTheMiddle) {
  constexpr int runs = 200;
  Random chance(1);
  double corners = 0, middle = 0;
  for (int i = 0; i < runs; ++i) {
    corners += goalsBeforeThirdMiss(2.9, 1.6, chance) / runs;
    middle += goalsBeforeThirdMiss(0, 1.2, chance) / runs;
  }
  EXPECT_GT(corners, 10);
  EXPECT_LT(middle, 5);
}

// ---- Taps ----

TEST(TapRace, ATapMakesTheDefenderFasterForOneSecond) {
  TapRace race;
  race.begin(10, 14);
  EXPECT_EQ(race.addSpeed(10), 0);
  for (const double time : {10.1, 10.2, 10.3}) race.tap(time);
  EXPECT_NEAR(race.addSpeed(10.5), 0.4, 1e-9);
  EXPECT_NEAR(race.addSpeed(11), 0.2, 1e-9);
  EXPECT_EQ(race.addSpeed(11.5), 0);
}

}  // namespace
}  // namespace club::training
