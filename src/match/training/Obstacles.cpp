#include "match/training/Obstacles.h"

#include <algorithm>
#include <cmath>

#include "playback/Ground.h"
#include "playback/MatchFrame.h"

namespace club::training {

using namespace playback;

namespace {

constexpr double boardHeight = 1.8;
constexpr double chestHeight = 1.3, headHeight = 1.85, bodyRadius = 0.25, armRadius = 0.12;  // in metres
constexpr double diveLead = 0.3, timeStep = 0.004;                                           // in seconds

double distanceToLine(Vec3 point, Vec3 from, Vec3 to) {
  const Vec3 line = to - from;
  const double fraction =
      std::clamp(dot(point - from, line) / std::max(dot(line, line), tolerance), 0.0, 1.0);
  return length(point - lerp(from, to, fraction));
}

}  // namespace

// The board slides to and fro, so it is back at its start after four times `halfSlideLength`.
Vec3 SlidingBoard::positionAt(double time) const {
  const double distance = std::fmod(time * speed, 4 * halfSlideLength);
  return middle + right * (halfSlideLength - std::abs(distance - 2 * halfSlideLength));
}

bool SlidingBoard::isHitByBall(Vec3 before, Vec3 after, double time) const {
  const Vec3 boardPosition = positionAt(time), ahead = cross(right, {0, 1, 0});
  const double from = dot(before - boardPosition, ahead), to = dot(after - boardPosition, ahead);
  if ((from > 0) == (to > 0)) return false;
  const Vec3 crossing = lerp(before, after, from / (from - to));
  return std::abs(dot(crossing - boardPosition, right)) <= boardWidth / 2 + ballRadius &&
         crossing.y <= boardHeight + ballRadius;
}

KeeperDive makeKeeperDive(const emulator::ShotPath& shot, Vec3 keeper) {
  const emulator::Vec2 keeperPosition = toVec2(keeper);
  const auto save = match::chooseSave(keeperPosition, shot, emulator::ShootResult::Bounced);
  // The goalkeeper faces the ball during the dive, so `save.facing` isn't used.
  const emulator::Vec2 reach = keeperPosition + vyrotate(save.clip->firstTouchBallPosition,
                                                         emulator::norm(shot.start - keeperPosition));
  return {keeper, save.clip, std::max(0.0, shot.duration - diveLead),
          toVec3(reach, save.clip->firstTouchBallHeight)};
}

Vec3 KeeperDive::positionOfHands(double time) const {
  const double fraction = std::clamp((time - startsAt) / (clip->firstTouch * frameLength), 0.0, 1.0);
  return lerp(startPosition + Vec3{0, chestHeight, 0}, reach, fraction);
}

bool KeeperDive::touchesBall(Vec3 ball, double time) const {
  const Vec3 feet = startPosition + Vec3{0, bodyRadius, 0},
             top = startPosition + Vec3{0, headHeight - bodyRadius, 0};
  return distanceToLine(ball, feet, top) <= bodyRadius + ballRadius ||
         distanceToLine(ball, startPosition + Vec3{0, chestHeight, 0}, positionOfHands(time)) <=
             armRadius + ballRadius;
}

ShotVerdict judge(const BallPath& ball, const std::vector<SlidingBoard>& wall, double boardsMovedFor,
                  const KeeperDive& keeper, double maxDuration) {
  Vec3 before = ball(0);
  for (double time = timeStep; time <= maxDuration; time += timeStep) {
    const Vec3 now = ball(time);
    if (keeper.touchesBall(now, time)) return {ShotOutcome::Saved, time};
    const auto isHit = [&](const SlidingBoard& board) {
      return board.isHitByBall(before, now, boardsMovedFor + time);
    };
    if (std::ranges::any_of(wall, isHit)) return {ShotOutcome::Blocked, time};
    if (const double beyond = std::abs(now.z) - goalLineZ; beyond >= 0) {
      const Vec3 crossing = ball(time - timeStep * beyond / (std::abs(now.z) - std::abs(before.z)));
      const bool isIn =
          crossing.y < goalHeight - tolerance && std::abs(crossing.x) < goalHalfWidth - tolerance;
      return {isIn ? ShotOutcome::Goal : ShotOutcome::Missed, time};
    }
    before = now;
  }
  return {ShotOutcome::TooSlow, maxDuration};
}

}  // namespace club::training
